#include "ui/game_ui_main.h"
#include "canvas/app.h"
#include "collection/window_character_book.h"
#include "collection/window_select_main_character.h"
#include "devtools/battle_start.h"
#include "engine/logger.h"
#include "engine/menu_item.h"
#include "engine/screen_metrics.h"
#include "events/quests/window_daily_quest.h"
#include "events/timed/window_game_event_common.h"
#include "framework/game.h"
#include "framework/tutorial.h"
#include "gamedata/quests.h"
#include "gamedata/stages.h"
#include "gamedata/string_table.h"
#include "net/server_settings.h"
#include "platform/analytics.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/gifts/window_gift_box.h"
#include "shop/hearts/window_heart_default.h"
#include "shop/store/window_shop.h"
#include "story/windows/window_story.h"
#include "town/game_map.h"
#include "ui/layer_profile.h"
#include "ui/main_faces.h"
#include "ui/options/window_option.h"
#include "ui/options/window_web_view.h"

using namespace canvas;

// Buttons keep their distance from a corner of the window.
struct vqGameUiMain::Spot {
    Vec2 corner, offset, anchor;
    Vec2* published = nullptr;
};

namespace {
constexpr Vec2 lowerLeft{0, 0}, lowerRight{1, 0}, upperLeft{0, 1}, upperRight{1, 1};
constexpr Vec2 centre{0.5f, 0.5f}, foot{0.5f, 0};

constexpr int menuHeight = 101, eventMenuHeight = 103, topMenuHeight = 111;
constexpr float refreshSeconds = 0.5f;
const std::string puzzleButton = "main_puzzle_button", storyButton = "main_story_button"; // as tutorials name them

void playTab() { vqGame::the().playSound("sound/UI_General_Tab", "mp3"); }
void playOpen() { vqGame::the().playSound("sound/UI_General_Open", "mp3"); }
bool shopEventHasProducts() { return !g_server.shopEventData.iap_index.empty(); }
}

// --- building ---

void vqGameUiMain::initGameUiMain() {
    initStageMenu();
    initStoryMenu();
    initTopMenu();
    initCharacterMenu();
    initDailyMenu();
    initEventMenu();
    checkAndShowFreeCoinAlert();
    updateEachStep();
    every(refreshSeconds, [this] { checkAndUpdateMenuItem(); });
}

void vqGameUiMain::makeAnew() {
    auto* successor = parent()->add(build<vqGameUiMain>(), z());
    successor->initGameUiMain();
    successor->setVisible(visible());
    leave();
}

template<class F> F* vqGameUiMain::addButton(Menu& menu, int number, const Spot& spot, Ptr<F> face) {
    const float scale = getGameUiScale();
    const Vec2 place = Vec2{app::window().x * spot.corner.x, app::window().y * spot.corner.y} + spot.offset * scale;
    Button* button = makeMenu(&menu, face, number, place, [this](Button& clicked) { menuCallback(clicked.z()); });
    button->setAnchor(spot.anchor);
    button->setScale(scale);
    if (spot.published)
        *spot.published = place;
    return face.get();
}

void vqGameUiMain::initStageMenu() {
    const auto* stage = vqGameDataStageManager::the().getCommonGameDataByIndex(player().currentStage);
    m_stageMenu = add(build<Menu>(), menuHeight);
    addButton(*m_stageMenu, Puzzle, {lowerRight, {-163, 155}, centre, &g_mainPuzzleStartButtonPos},
              devtools::townLeadsToBattles
                  ? ui::makePuzzleFace(devtools::numberOfNextBattle(), "msg_battle")
                  : ui::makePuzzleFace(stage ? stage->getStageName() : "★")); // all are cleared
}

void vqGameUiMain::initStoryMenu() {
    m_storyMenu = add(build<Menu>(), menuHeight);
    addButton(*m_storyMenu, Story, {lowerLeft, {133, 155}, centre, &g_mainStoryButtonPos}, ui::makeStoryFace());
}

void vqGameUiMain::initTopMenu() {
    m_topMenu = add(build<Menu>(), topMenuHeight);
    const auto round = [this](int number, float x, const char* icon) {
        return addButton(*m_topMenu, number, {upperRight, {x, -120}, lowerLeft}, ui::makeRoundFace(icon));
    };
    round(Options, -143, "ui/Icn_optionmainicon_01.png");
    round(Community, -393, "ui/Icn_mainweb_01.png");
    m_giftBox = round(GiftBox, -268, "ui/Icn_messagemainicon_01.png");
    initShopMenu();
}

void vqGameUiMain::initShopMenu() { // anew only when a shop event brings another icon
    const vqShopEventData& event = g_server.shopEventData;
    const std::string usual = "Icn_Shop";
    const std::string& icon = shopEventHasProducts() && !event.shop_icon.empty() ? event.shop_icon : usual;
    if (icon == m_shopIcon)
        return;
    m_shopIcon = icon;
    if (m_shop)
        m_shop->parent()->leave();
    const bool titled = shopEventHasProducts() && !event.shop_title.empty();
    const std::string& title = textOf(titled ? event.shop_title : "msg_246");
    m_shop = addButton(*m_topMenu, Shop, {upperRight, {-187, -244}, centre},
                       ui::makeShopFace(ui::isShopIcon(icon) ? icon : usual, title));
    updateShopEvent();
}

void vqGameUiMain::initCharacterMenu() {
    m_characterMenu = add(build<Menu>(), menuHeight);
    addButton(*m_characterMenu, MainCharacter, {upperLeft, {10, -190}, lowerLeft, &g_profilePos},
              build<vqLayerProfile>());
    m_collection = addButton(*m_characterMenu, Collection, {lowerLeft, {370, 155}, centre, &g_collectionPos},
                             ui::makeCollectionFace());
}

void vqGameUiMain::initDailyMenu() {
    m_dailyMenu = add(build<Menu>(), menuHeight);
    m_dailyReward = addButton(*m_dailyMenu, DailyReward, {upperLeft, {190, -320}, foot, &g_dailyRewardPos},
                              ui::makeDailyRewardFace());
    m_dailyQuest =
        addButton(*m_dailyMenu, DailyQuest, {upperLeft, {190, -525}, foot, &g_dailyQuestPos}, ui::makeDailyQuestFace());
    updateDailyInfo();
    updateDailyQuestInfo();
}

// Events that the server starts stand at the right, the others at the left.
void vqGameUiMain::initEventMenu() {
    m_drawnEventChanges = player().gameEventChanges;
    if (m_eventMenu)
        m_eventMenu->leave();
    m_eventIcons.clear();
    m_eventMenu = add(build<Menu>(), eventMenuHeight);
    int number = FirstEvent, left = 0, right = 0;
    for (const vqGameEventData& event : player().getGameEventDataList()) {
        if (const vqGameDataEvent* row = event.getGameDataEvent())
            initEventMenu(event, row->spawnByServer ? right++ : left++, number);
        ++number;
    }
}

void vqGameUiMain::initEventMenu(const vqGameEventData& event, int slot, int number) {
    const vqGameDataEvent& row = *event.getGameDataEvent();
    Ptr<ui::Face> face = ui::makeEventFace(row.type, event);
    if (!face)
        return;
    const float lower = 230 * float(slot);
    const Spot spot =
        row.spawnByServer ? Spot{upperRight, {-190, -520 - lower}, foot} : Spot{upperLeft, {190, -720 - lower}, foot};
    addButton(*m_eventMenu, number, spot, face);
    if (std::ranges::count(m_eventIcons, event.eventIndex, &EventIcon::event) == 0)
        m_eventIcons.push_back({event.eventIndex, number, face.get()});
}

bool vqGameUiMain::covers(const Rect& inWindow) const {
    const auto lies = [&](const Node& part) {
        const Vec2 low = part.toWorld({}), high = part.toWorld(part.size());
        return part.shown() && inWindow.meets({low.x, low.y, high.x - low.x, high.y - low.y});
    };
    for (const Menu* menu : {m_stageMenu, m_storyMenu, m_characterMenu, m_dailyMenu, m_topMenu, m_eventMenu})
        for (const Ptr<Node>& button : menu->children())
            if (lies(*button))
                return true;
    return (m_freeCoinBubble && lies(*m_freeCoinBubble.get())) ||
           std::ranges::any_of(m_ticketPanels, [&](const Node* panel) { return lies(*panel); });
}

// --- clicks ---

void vqGameUiMain::menuCallback(int number) {
    if (!visible())
        return;
    vqLogger::the().log(vqLogger::Debug, "vqGameUiMain::menuCallback click=%d", number);
    if (number == Puzzle)
        return clickPuzzle();
    if (number == Story)
        return clickStory();
    if (vqTutorial::isRunning())
        return vqTutorial::the().touchLiftedButton();
    if (number < FirstEvent)
        return openWindowOf(number);
    if (const auto icon = std::ranges::find(m_eventIcons, number, &EventIcon::number); icon != m_eventIcons.end())
        clickEventMenu(icon->event);
}

void vqGameUiMain::clickPuzzle() {
    vqTutorial& tutorial = vqTutorial::the();
    if (!tutorial.isOpenedButton(puzzleButton, false))
        return;
    if (!player().isCanStartPuzzle()) {
        tutorial.abandon(); // or that window could not be closed
        vqWindowHeartDefault::make(parent(), vqWindowHeartDefault::Hearts);
        return;
    }
    const bool byTutorial = tutorial.isTutorialMode();
    tutorial.completeCurrentTutorial("click_button", {puzzleButton});
    vqGame::the().startPuzzleUi(byTutorial);
}

void vqGameUiMain::clickStory() {
    vqTutorial& tutorial = vqTutorial::the();
    if (!tutorial.isOpenedButton(storyButton, false))
        return;
    if (tutorial.getCurrentTutorialIndex() == lesson::StoryButton)
        trackFunnel("First_login07");
    tutorial.completeCurrentTutorial("click_button", {storyButton});
    showPopupUi(false);
    if (vqGameMap* town = vqGame::the().getCurrentGameMap())
        town->nextCheckTutorial();
}

void vqGameUiMain::showPopupUi(bool silent) {
    if (!silent)
        playOpen();
    vqWindowStory::make(parent(2), framework::modalHeight, false);
}

void vqGameUiMain::openWindowOf(int number) {
    const bool inTopMenu =
        number == Options || number == GiftBox || number == Shop || number == Community || number == FreeCoins;
    inTopMenu ? playTab() : playOpen();
    switch (number) {
    case Options: openWindow<vqWindowOption>(parent()); break;
    case Community: openCommunity(parent()); break;
    case DailyReward:
        if (vqGameMap* town = vqGame::the().getCurrentGameMap())
            town->startShowDailyReward();
        break;
    case GiftBox: vqWindowGiftBox::make(parent(), framework::modalHeight); break;
    case Shop: vqWindowShop::make(parent(), framework::modalHeight, vqWindowShop::usualType()); break;
    case FreeCoins: vqWindowShop::make(parent(), framework::modalHeight, vqWindowShop::Normal); break;
    case DailyQuest: openWindow<vqWindowDailyQuest>(parent()); break;
    case MainCharacter: openWindow<vqWindowSelectMainCharacter>(parent()); break;
    case Collection: openWindow<vqWindowCharacterBook>(parent()); break;
    }
}

void vqGameUiMain::clickEventMenu(int event) {
    playTab();
    if (!vqWindowGameEventCommon::makeGameEventWindow(parent(), framework::modalHeight, event))
        initEventMenu();
}

void vqGameUiMain::updateZorderForTutorial(std::string_view step) {
    constexpr int lifted = framework::tutorialTargetHeight;
    const vqTutorial& tutorial = vqTutorial::the();
    const std::pair<std::string_view, Menu*> tour[] = {
        {"hard_1", m_characterMenu}, {"hard_2", m_dailyMenu}, {"hard_3", m_stageMenu}, {"hard_12_end", nullptr}};
    const auto stop = std::ranges::find(tour, step, [](const auto& one) { return one.first; });
    if (stop != std::end(tour)) {
        for (Menu* menu : {m_stageMenu, m_characterMenu, m_dailyMenu})
            menu->setZ(menu == stop->second ? lifted : menuHeight);
        if (step == "hard_3" || step == "hard_12_end") // the puzzle button is only shown, not offered
            m_stageMenu->setEnabled(step == "hard_12_end");
    } else
        m_stageMenu->setZ(tutorial.isOnlyOpenedButton(puzzleButton) ? lifted : menuHeight);
    m_storyMenu->setZ(stop == std::end(tour) && tutorial.isOnlyOpenedButton(storyButton) ? lifted : menuHeight);
}
