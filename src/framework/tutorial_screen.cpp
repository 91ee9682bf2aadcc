// What a step puts on the screen: the dim, arrows, and Ada's words.
#include "canvas/app.h"
#include "canvas/picture.h"
#include "collection/figures.h"
#include "engine/screen_metrics.h"
#include "engine/string_helper.h"
#include "framework/kit/figures.h"
#include "framework/kit/heights.h"
#include "framework/kit/layer_hide_tutorial_window.h"
#include "framework/kit/layer_tutorial_popup_window.h"
#include "framework/tutorial.h"
#include "gamedata/stories.h"
#include "gamedata/string_table.h"
#include "gamedata/units.h"
#include "shop/offers/window_lack_star.h"
#include "story/layer_talk_window.h"
#include "story/windows/layer_story_progress.h"
#include "story/windows/window_story_progress_list.h"
#include "ui/game_ui_main.h"
#include "ui/main_faces.h"

using namespace canvas;
using namespace framework;

namespace {
constexpr int veilHeight = 650000000, arrowHeight = 670000000;
constexpr float down = 0, left = 90;     // where an arrow points
constexpr Vec2 chapterReward{-215, -45}; // from the first story's card

struct Pointer {
    std::string_view name; // of a button, or of something that is only shown
    const Vec2* at;
    Vec2 offset;
    float angle = down;
    Vec2 place() const { return *at + offset * getGameUiScale(); }
};
constexpr Pointer atButtons[] = {{"story_button", &g_storyButtonPos, {0, 112}}, // above the price
                                 {"main_story_button", &g_mainStoryButtonPos, {0, 120}},
                                 {"main_puzzle_button", &g_mainPuzzleStartButtonPos, {0, 120}}};
constexpr Pointer onTour[] = {{"hard_1", &g_profilePos, {245, 90}, left},
                              {"hard_1", &g_collectionPos, {0, 120}},
                              {"hard_2", &g_dailyRewardPos, {100, 40}, left},
                              {"hard_2", &g_dailyQuestPos, {100, 50}, left},
                              {"hard_3", &g_mainPuzzleStartButtonPos, {0, 120}},
                              {"collection", &g_collectionPos, {0, 120}},
                              {"story_price", &g_storyButtonPos, {0, 112}},
                              {"chapter_reward", &g_firstStoryPos, chapterReward + Vec2{0, 50}}};

Vec2 placeOfArrow(std::string_view button) {
    if (button == "npc_popup")
        return app::window() * 0.5f;
    if (button == "lack_puzzle_start_button" && g_lackStarBoard)
        return g_lackStarBoard->toWorld(g_lackPuzzleStartButton + Vec2{0, 50});
    const auto found = std::ranges::find(atButtons, button, &Pointer::name);
    return found == std::end(atButtons) ? Vec2{} : found->place();
}

Node* light(Node& screen, Ptr<Node> copy, Vec2 at, Vec2 anchor = {0.5f, 0.5f}) { // above the veil
    copy->setScale(getGameUiScale());
    copy->setAnchor(anchor);
    copy->setPosition(at);
    return screen.add(std::move(copy), tutorialTargetHeight);
}

Node* lightFirstStory(Node& screen) {
    return light(screen, g_layerStoryProgresSelected->cloneLayer(), g_firstStoryPos, {0, 0});
}

Node* lightSubject(Node& screen, std::string_view subject) { // null: it is lit already, or nothing is
    if (subject == "story_price" && g_layerStoryProgresSelected)
        return lightFirstStory(screen);
    if (subject == "chapter_reward")
        return light(screen, Picture::load("ui/Icn_RewardBox_S.png"),
                     g_firstStoryPos + chapterReward * getGameUiScale());
    if (subject == "collection")
        return light(screen, ui::makeCollectionFace(), g_collectionPos);
    return nullptr;
}
}

Ptr<Node> vqTutorial::makeArrowSprite() const {
    Ptr<Node> arrow = makeFigure("Icn_Arrow", "Icn_Arrow", "Move");
    arrow->setScale(0.44f * getGameUiScale());
    return arrow;
}

Ptr<Node> vqTutorial::makeFingerSprite() const {
    return vqSpineSprite::createSpriteWithBinaryFile("Icn_Hand.json", "Icn_Hand.atlas", 1);
}

// The town's map moves and zooms, so nothing is put on it.
Node* vqTutorial::screen() const {
    return m_place == lesson::Town && m_target->parent(2) ? m_target->parent(2) : m_target.get();
}

void vqTutorial::waitForClick(const std::string& button) {
    const bool isCard = button == "story_button";
    if (isCard && m_place == lesson::Town && !g_layerStoryProgresSelected)
        return abandonFaulty("there is no story to open");
    addCurrentOpenButton(button);
    if (m_place == lesson::Town) {
        vqGameUiMain* menu = isCard || button == "npc_popup" ? nullptr : vqGameUiMain::ifAny();
        auto* veil = (menu ? menu : screen())->add(build<vqLayerLayerHideTutorialWindow>(), veilHeight);
        veil->initLayer(false, nullptr);
        m_veil = veil;
        if (menu)
            menu->updateZorderForTutorial("");
        if (isCard)
            m_card = lightFirstStory(*screen());
    }
    m_arrow = screen()->add(makeArrowSprite(), arrowHeight);
    m_arrow->setPosition(placeOfArrow(button));
}

void vqTutorial::waitForTouch(const Row& row) {
    if (m_place != lesson::Town)
        return;
    vqGameUiMain* menu = vqGameUiMain::ifAny();
    if (!menu)
        return abandonFaulty("there is no main screen to touch");
    auto* veil =
        (pointsAtMainScreen(row) ? menu : menu->parent(2))->add(build<vqLayerLayerHideTutorialWindow>(), veilHeight);
    veil->initLayer(true, this);
    m_veil = veil;
    menu->updateZorderForTutorial(row.actionParam1);
    m_card = lightSubject(*screen(), row.actionParam1);
    for (const Pointer& pointer : onTour)
        if (pointer.name == row.actionParam1) {
            m_arrow = (m_card ? screen() : veil)->add(makeArrowSprite(), arrowHeight); // its tip lies on the card
            m_arrow->setAngle(pointer.angle);
            m_arrow->setPosition(pointer.place());
        }
}

void vqTutorial::removeTutorialLayer() {
    for (Weak<Node>* node : {&m_arrow, &m_veil, &m_card})
        takeAway(*node);
}

void vqTutorial::hideWords() {
    if (m_message)
        m_message->setVisible(false);
}

void vqTutorial::closeMessage() { takeAway(m_message); }

void vqTutorial::createTalkWindow(const Row& row) {
    closeMessage();
    Ptr<vqLayerTalkWindow> window = build<vqLayerTalkWindow>();
    if (!window)
        return;
    window->setScale(getGameUiScale());
    window->setPosition(vqLayerTalkWindow::getBasePos());
    window->setListener(this, -1);
    m_message = screen()->add(window, modalHeight);
    window->createMessage(textOf(row.msgId), vqLayerTalkWindow::FromLeft, false);
    if (const vqGameDataUnit* speaker = collection::unitOf(vqStringHelper::parseInt(row.msgNpcId)))
        window->addPortrait(speaker->spriteId, speaker->atlas, speaker->defaultSkin, row.npcSide, "idle", "");
    window->addPortraitTitle(textOf("employee_name_" + row.msgNpcId), row.npcSide);
}

void vqTutorial::createPopupWindow(const Row& row) {
    closeMessage();
    auto* window = screen()->add(build<vqLayerTutorialPopupWindow>(), tutorialTargetHeight);
    m_message = window;
    if (row.action == "click" && row.actionParam1 == "npc_popup")
        window->setListener(this);
    window->setScale(getGameUiScale());
    window->createMessage(textOf(row.msgId), row.talkPlace, row.npcSide);
    if (row.action == "touch_pass" || row.action == "click_next")
        window->askForTap();
}
