/*
 * Fills a page with two menus whose buttons share one range of numbers: the actions count from 0
 * and the switches from firstSwitch, so menuCallback tells them apart by number alone. A switch
 * flips one bit of the debug flag in the save and is then redrawn from the save, which holds the
 * state. An action runs the task at its number in a list that is built anew for every tap. Actions
 * that need the server pass their follow-up to await, which keeps it under the number of the
 * request until connectResult takes it out.
 */
#include "devtools/pages/test_page_config.h"
#include "canvas/app.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "engine/settings.h"
#include "engine/state_manager.h"
#include "framework/app_end.h"
#include "framework/game.h"
#include "gamedata/sheet_download.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "script/script_api.h"

using namespace canvas;
using namespace devtools;

namespace {
constexpr int menuHeight = 1000;

// The position of an entry is also its row on the page, its index in m_switches and, with
// firstSwitch added, the number of its button.
constexpr struct {
    int64_t bit;
    const char* name;
} switches[] = {{vqSave::ShowsInfo, "Default Info"},       {vqSave::ShowsStatistics, "display stats"},
                {vqSave::ShowsLog, "Debug screen"},        {vqSave::NoAds, "no ad"},
                {vqSave::AllowsAllAds, "always show ads"}, {vqSave::TapsMakeSpecials, "puzzletest"},
                {vqSave::HelpsAtOnce, "test cat kind"},    {vqSave::EverybodyIsOpen, "open all npc"}};

void tell(const std::string& message) { vqEngineRoot::the().addMessageBox("INFO", message); }
// Wraps the message for later. Only the pointer is captured, so the text has to live until the
// task has run, as a string literal does.
Task telling(const char* message) {
    return [=] { tell(message); };
}

void flip(int64_t bit) {
    vqSave& save = vqSave::the();
    // Exclusive or changes this bit and leaves the others: a flag of 5 becomes 1 when 4 is
    // flipped, and 5 again the next time.
    save.setShowDebugFlag(save.getShowDebugFlag() ^ bit);
    save.saveDebugConfig();
    save.updateInfoByDebugConfig();
}

void dropSheets(const char* message) {
    vqSheetDownload::deleteAllSheet();
    vqGame::the().resetGameData();
    tell(message);
}

// It goes on when the page is left. The sheets are read anew only here: elsewhere somebody may hold their rows.
void fetchSheets() {
    // The callback captures nothing of the page, since the page may be gone when the download
    // ends.
    vqSheetDownload::downloadAllSheet([](bool all) {
        // Part of a download counts as none: the sheets are deleted rather than left half fetched.
        if (!all)
            vqSheetDownload::deleteAllSheet();
        // The state is asked for when the answer comes, not at the tap, as it may have changed in
        // between.
        if (vqStateManager::the().getCurrentState() == "st_test_page")
            vqGame::the().resetGameData();
        all ? showMessageAndExitGame("success DB download. quit app. please, restart!")
            : tell("download db fail!. init sheet!");
    });
}

void speak(int language, const std::string& name) {
    vqSave::the().setLanguage(language);
    vqStringManager::the().init();
    vqSave::the().saveConfig();
    vqEngineRoot::the().addMessageBox("INFORMATION", "Changed lang to " + name);
}
}

bool vqTestPageConfig::init() {
    Page::init();
    initConfigDebugFlag();
    initMenu();
    return true;
}

// --- the switches ---

void vqTestPageConfig::initConfigDebugFlag() {
    // Both sides take the scale of x, which keeps the shape of 240 to 45, while the distance
    // between the rows follows y. With both scales at 2 a plate is 480 by 90 and the rows are 92
    // apart.
    const Vec2 size = Vec2{240, 45} * g_defaultScale.x;
    Menu* menu = add(build<Menu>(), menuHeight);
    for (int row = 0; row < std::ssize(switches); ++row)
        addPlateButton(*menu, m_switches.emplace_back("button_240_45.png", size, "", 24 * g_defaultScale.x),
                       firstSwitch + row, app::window() - Vec2{size.x, 46 * g_defaultScale.y * float(row)},
                       [this](int number) { menuCallback(number); });
    // The plates were made without words, so this call gives them their first text and colours.
    updateConfigDebugFlag();
}

// Reads each state back from the save instead of turning over what is shown, so calling it more
// often than needed does no harm.
void vqTestPageConfig::updateConfigDebugFlag() {
    constexpr Rgb white{255, 255, 255}, dark{25, 25, 25}, dimmed{127, 127, 127};
    for (size_t row = 0; row < m_switches.size(); ++row) {
        const bool isOn = vqSave::the().isShowDebug(switches[row].bit);
        m_switches[row].write(formatText("%s:%s", {switches[row].name, isOn ? "On" : "Off"}));
        m_switches[row].words->setColor(isOn ? dark : white);
        m_switches[row].picture->setColor(isOn ? white : dimmed);
    }
}

// --- the actions ---

std::vector<vqTestPageConfig::Action> vqTestPageConfig::actions() {
    using net::action;
    // The entry that uses this task copies it, because the local is gone by the time the button is
    // tapped.
    const Task restart = [] { showMessageAndExitGame("reseted daily reward. quit app. please, restart!"); };
    // The position in this list is the number of the button. The menu is made from one call and
    // each tap looks into the result of another, so the order and the length must not change
    // between calls. The time scales are the reciprocals of their labels: 10 goes with 0.1, 5 with
    // 0.2.
    return {
        {"Get DB", fetchSheets},
        {"Init DB", [] { dropSheets("init game DB success!"); }},
        {IS_SINGLE_MODE ? "Init All Save" : "init user", [this] { askToDeleteAll(); }},
        {"reset d quest", [this] { resetDailyQuests(); }},
        {"reset d reward", [=, this] { reset(action("reset_daily_reward"), restart); }},
        {"reset nickname", [this] { reset(action("reset_nickname_cnt"), telling("reseted nickname cnt")); }},
        {"reset promotion", [this] { reset(action("reset_promotion"), telling("reseted promotion")); }},
        {"Speedx10", [] { SetGameTimeScale(0.1f); }},
        {"Speedx5", [] { SetGameTimeScale(0.2f); }},
        {"Speedx2", [] { SetGameTimeScale(0.5f); }},
        {"Speedx1", [] { SetGameTimeScale(1); }},
        {"Lang:KO", [] { speak(vqSave::Korean, "KO"); }},
        {"Lang:EN", [] { speak(vqSave::English, "EN"); }},
        {"Lang:JP", [] { speak(vqSave::Japanese, "JP"); }},
    };
}

void vqTestPageConfig::initMenu() {
    constexpr int inARow = 3;
    const Vec2 size = Vec2{240, 80} * g_defaultScale.x;
    Menu* menu = add(build<Menu>(), menuHeight);
    int number = 0;
    for (const Action& action : actions()) {
        // Worked out ahead of the call below, whose arguments are evaluated in no fixed order and
        // include number++. Number 7 lands in column 1 of row 2, 170 scaled units below the top
        // row.
        const Vec2 corner{size.x * float(number % inARow),
                          app::window().y - 85 * g_defaultScale.y * float(number / inARow)};
        addPlateButton(*menu, Plate("button.png", size, action.name, 30 * g_defaultScale.x), number++, corner,
                       [this](int tapped) { menuCallback(tapped); });
    }
}

void vqTestPageConfig::menuCallback(int number) {
    vqLogger::the().log(vqLogger::Debug, "vqTestPageConfig::menuCallback click=%d", number);
    // A running download blocks the actions, some of which would delete the sheets or fetch them
    // again. The switches stay usable.
    if (number < firstSwitch && vqSheetDownload::isRunning())
        return soundOfRefusal();
    soundOfTap();
    if (number < firstSwitch)
        return actions()[size_t(number)].run();
    // Number 103 is entry 3, "no ad".
    flip(switches[number - firstSwitch].bit);
    updateConfigDebugFlag();
}

void vqTestPageConfig::askToDeleteAll() {
    // Nothing is deleted yet; the id is kept so that clickPopupWindow can recognise the answer.
    // "No" is the first button here, which makes "yes" the second.
    m_question = vqEngineRoot::the().showQuestionMessageBox(textOf("msg_information"),
                                                            "Will you delete all save file? It cannot be undone.",
                                                            textOf("msg_no"), textOf("msg_yes"), this);
}

void vqTestPageConfig::clickPopupWindow(int64_t box, int button) {
    constexpr int yes = secondButton;
    // Before any question m_question is empty, and an empty optional equals no id, so answers to
    // other boxes end here.
    if (button != yes || box != m_question)
        return;
    // With a server the local files go only after it has confirmed, so a failed request leaves
    // them in place. In single mode they go at once.
    if (!IS_SINGLE_MODE)
        await(vqNetwork::the().connect(net::Request::TestDeleteAll, Json::object(), this), [] {
            vqSave::the().deleteAllSaveFile();
            showMessageAndExitGame("deleted user from server. quit app. please, restart!");
        });
    else if (vqSave::the().deleteAllSaveFile())
        showMessageAndExitGame("delete all save file success. quit app. please, restart!");
}

void vqTestPageConfig::resetDailyQuests() {
    constexpr int alwaysFirst = 1016;
    // Comes first, since the list that is sent is read from the progress that this call sets up.
    player().initDailyQuest();
    Json quests = Json::array().push(alwaysFirst);
    // The first quest is skipped because its index already stands in front: with 7 and 9 after it,
    // the request lists 1016, 7, 9. The progress must hold at least one quest, as subspan(1)
    // requires.
    for (const vqDailyQuestDataProgress& quest : std::span(player().dailyQuestProgress).subspan(1))
        quests.push(quest.dailyQuestIndex);
    reset(net::action("reset_daily_quest").set("quest_index_list", quests), telling("reseted daily quest!"));
}

// --- the server ---

void vqTestPageConfig::reset(const Json& request, Task done) {
    await(vqNetwork::the().connect(net::Request::TestReset, request, this, true), std::move(done));
}

void vqTestPageConfig::await(int sequence, Task done) {
    // A negative number means that nothing was sent, so the task is dropped at once instead of
    // waiting for an answer. The task is stored after connect has returned, which relies on the
    // answer coming later than that.
    if (sequence >= 0)
        m_awaited[sequence] = std::move(done);
    else
        tell("not sent: there is no server");
}

void vqTestPageConfig::connectResult(int sequence, bool ok, const std::string&, const std::string&, const Json&) {
    // Taking the task out lets it run once at most, and drops it on failure too. An answer that no
    // task waits for is passed over when it is good, but a failure is still told.
    const auto awaited = m_awaited.extract(sequence);
    if (!ok)
        tell("server error!!");
    else if (awaited)
        awaited.mapped()();
}
