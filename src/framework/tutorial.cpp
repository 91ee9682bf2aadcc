// How a step begins and ends.
#include "framework/tutorial.h"
#include "canvas/app.h"
#include "engine/logger.h"
#include "engine/string_helper.h"
#include "framework/game.h"
#include "framework/kit/popup_window_manager.h"
#include "gamedata/stories.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "story/cinema_mode.h"
#include "story/windows/window_story.h"
#include "ui/game_ui_main.h"

using namespace canvas;

namespace {
void logFault(int step, std::string_view fault) {
    vqLogger::the().log(vqLogger::Error, "tutorial %d: %s", step, std::string(fault));
}

void startStory(int story) {
    story::requestCinema(story, story::Showing::First);
    g_storyRequests.cinema.isFromStoryList = false;
    player().setClearStory(story, true, true);
    g_isStoryOpenning = true;
}

void saveAndReport() {
    vqSave::the().saveGame(true);
    player().sendTutorialClearDataToServer();
}

void releaseHeldPopups() { // later: by then the next step may run, or the scene be gone
    if (const auto* popups = vqPopupWindowManager::ifAny(); popups && popups->waiting())
        app::post([] {
            if (auto* still = vqPopupWindowManager::ifAny())
                still->showPopup();
        });
}
}

// Hangs from the target, and takes the step along when their scene goes.
class vqTutorial::Watch : public Node {
    void exited() override {
        if (vqTutorial* tutorial = ifAny(); tutorial && tutorial->m_watch.get() == this) {
            tutorial->m_message = tutorial->m_veil = tutorial->m_arrow = tutorial->m_card = nullptr; // they go too
            tutorial->abandon();
        }
    }
};

const vqGameDataTurorial* vqTutorial::getCurrentGameDataTutorial() const {
    return isTutorialMode() ? vqGameDataTurorialManager::the().getCommonGameDataByIndex(m_step) : nullptr;
}

// --- beginning ---

bool vqTutorial::checkAndShowTutorial(Node* target, int place) {
    if (isTutorialMode())
        return false;
    m_place = place;
    m_chain.clear();
    for (const Row& row : vqGameDataTurorialManager::the()) {
        if (!isMatchTutorial(&row, place) || (g_windowStory && pointsAtMainScreen(row))) // which that window hides
            continue;
        if (const std::string_view fault = findFault(row); !fault.empty()) {
            logFault(row.index, fault);
            continue;
        }
        m_hasStartedAny = true;
        startTutorial(&row, target);
        return true;
    }
    return false;
}

void vqTutorial::startTutorial(const Row* row, Node* target) {
    if (!row || !target)
        return;
    m_target = target;
    if (!m_watch || m_watch->parent() != target)
        m_watch = target->add(build<Watch>());
    clearCurrentButtonList();
    m_step = row->index;
    m_chain.push_back(m_step);
    if (const std::string_view fault = findFault(*row); !fault.empty())
        return abandonFaulty(fault);

    const bool needsStories =
        (row->condition == "open_story" && row->actionParam1 == "story_button") || row->speaksOf == Row::Stories;
    if (vqGameUiMain* menu = vqGameUiMain::ifAny(); menu && needsStories)
        menu->showPopupUi(bool(g_windowStory));

    if (row->action == "go_puzzle")
        return goToStage(*row);
    if (row->action == "click")
        waitForClick(row->actionParam1);
    else if (row->action == "touch_pass")
        waitForTouch(*row);
    else if (row->action == "start_story")
        startStory(vqStringHelper::parseInt(row->actionParam1));

    if (isTutorialMode() && row->msgType == "talk_window")
        createTalkWindow(*row);
    else if (isTutorialMode() && row->msgType == "npc_popup")
        createPopupWindow(*row);
}

void vqTutorial::goToStage(const Row& row) {
    const auto start = [stage = vqStringHelper::parseInt(row.actionParam1)] { vqGame::the().startStage(stage); };
    if (m_target->running())
        start();
    else // the town is being built, and is about to ask for the screen itself
        app::post(m_target.get(), start);
    player().setCompleteTutorial(row.index, true);
    endStep();
    if (row.isSave)
        saveAndReport();
}

// --- ending ---

bool vqTutorial::completeCurrentTutorial(const std::string& event, const Params& params) {
    const Row* row = getCurrentGameDataTutorial();
    if (!row || !isCompleteTutotial(*row, event, params))
        return false;
    record(*row);
    endStep();
    return row->nextTutorial > 0 && startNext(row->nextTutorial);
}

bool vqTutorial::isCompleteTutotial(const Row& row, const std::string& event, const Params& params) {
    if (event == "end_see_story" && row.actionParam1 == "story_button")
        return true;
    const bool isTouch = event == "touch_npc_popup";
    if (isTouch && row.action != "touch_pass" && row.action != "click")
        return false;
    closeMessage();
    if (isTouch || event == "puzzle_go_next")
        return true;
    if (row.action == "click")
        return event == "click_button" && isClickComplete(row, params);
    return row.action == "start_story" && event == "end_see_story";
}

bool vqTutorial::isClickComplete(const Row& row, const Params& params) {
    if (params.size() == 1)
        return params[0] == row.actionParam1;
    if (params.empty() || params[0] != "story_button")
        return false;
    if (params[1] == row.actionParam2) { // the step goes on until that story has been seen
        clearCurrentButtonList();
        removeTutorialLayer();
    }
    return params[1] == "lack_star";
}

void vqTutorial::record(const Row& row) {
    if (!row.dontComplete)
        player().setCompleteTutorial(row.index, true);
    if (row.isSave && row.condition != "puzzle")
        saveAndReport();
}

bool vqTutorial::startNext(int step) {
    const Row* row = vqGameDataTurorialManager::the().getCommonGameDataByIndex(step);
    if (!row || std::ranges::count(m_chain, step) > 0) {
        logFault(step, row ? "follows itself" : "has no row");
        return false;
    }
    startTutorial(row, m_target.get());
    return true;
}

void vqTutorial::endStep() {
    removeTutorialLayer();
    if (isExistCurrentOpenButton())
        clearCurrentButtonList();
    m_step = lesson::None;
    releaseHeldPopups();
}

void vqTutorial::abandon() {
    closeMessage();
    endStep();
}

void vqTutorial::abandonFaulty(std::string_view fault) {
    logFault(m_step, fault);
    abandon();
}

void vqTutorial::touchLiftedButton() {
    if (const Row* row = getCurrentGameDataTutorial(); row && row->action == "touch_pass")
        touchPopupWindow(true);
}

// --- buttons ---

bool vqTutorial::isOpenedButton(const std::string& name, bool exclusive) const {
    if (!isTutorialMode())
        return true;
    return exclusive ? isOnlyOpenedButton(name) : m_openButtons.empty() || std::ranges::count(m_openButtons, name) > 0;
}

void vqTutorial::addCurrentOpenButton(std::string name) {
    vqLogger::the().log(vqLogger::Debug, "vqTutorial::addCurrentOpenButton %s", name);
    m_openButtons.push_back(std::move(name));
}

void vqTutorial::clearCurrentButtonList() {
    vqLogger::the().log(vqLogger::Debug, "vqTutorial::clearCurrentButtonList");
    m_openButtons.clear();
}
