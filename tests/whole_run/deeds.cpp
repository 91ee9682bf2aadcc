#include "whole_run/deeds.h"
#include "collection/window_get_building_reward_all.h"
#include "framework/game.h"
#include "framework/kit/popup_window.h"
#include "framework/kit/window_common.h"
#include "net/network.h"
#include "net/requests.h"
#include "net/trade.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/flow/luggage.h"
#include "puzzle/goods/window_buy_item.h"
#include "puzzle/screens/layer_puzzle_left_ui.h"
#include "puzzle/screens/window_lack_move_turn.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "puzzle/start/items.h"
#include "puzzle/start/sheet.h"
#include "puzzle/view/layer_puzzle.h"
#include "shop/hearts/hearts_page.h"
#include "shop/store/layer_shop_card.h"
#include "shop/store/window_shop.h"
#include "support/rent_bubble.h"
#include "ui/game_ui_main.h"
#include "whole_run/errands.h"
#include "whole_run/habits.h"

namespace whole_run {
namespace {
using canvas::Json;
using Assets = vqGameResourceData;
using Main = vqGameUiMain;

// --- what was before ---

void tellServer(Hands& he, net::Request request, const Json& what) {
    vqNetwork::the().connect(request, what);
    he.pause();
}

template<int story> void seeStoriesTo(Hands& he) {
    player().forceClearStoryTo(story);
    bool openedNext = false;
    for (const int chapter : player().getChapterList(true, false)) // the presents of those before it are taken
        if (chapter != player().getCurrentProgressChapter())
            player().setClearChapter(chapter, true, false, openedNext);
    vqSave::the().saveGame(true);
    he.pause();
}

void beginEvent(Hands& he) { // the next win opens its first box
    constexpr int event = 13, winsBefore = 2;
    tellServer(he, net::Request::GameEvents, net::action("activate").set("event_index", event));
    tellServer(he, net::Request::GameEvents,
               net::action("add_progress").set("event_index", event).set("add_progress", winsBefore));
}

void playSeason(Hands& he) {
    tellServer(he, net::Request::Ranking, net::action("register_score").set("score", 9000).set("level", 1060));
}

// --- the deeds ---

void buyHearts(Hands& he) {
    tapBar(he, 0);
    he.press(shop::HeartsPage::Buy);
}

void takeFreeCoins(Hands& he) {
    tapBar(he, 1);
    he.waitFor<vqWindowShop>();
    tapShopCard(he, shop::FreeCoinCard);
}

void buyItems(Hands& he, puzzle::WindowBuyItem::Button offer, int asset) {
    constexpr int shiningSteps = 100; // until then the back key only ends that
    he.waitFor<puzzle::WindowBuyItem>();
    he.press(offer);
    if (inFront<vqPopupWindow>()) // his ticket spares him the video
        he.press(framework::answer::Only);
    he.waitUntil([&] { return vqSave::the().getAsset(asset) > 0; }, "the items");
    he.pilot.steps(shiningSteps);
}

void changeCompanion(Hands& he) {
    runErrand(he, "companion");
    while (find<vqGameUiPuzzleStartPopup>(canvas::app::scene()))
        he.back();
}

constexpr const char* firstItem = "PreItem_01";
template<puzzle::WindowBuyItem::Button offer> void buyItem(Hands& he) {
    const prestage::Item& item = prestage::items.front();
    he.press(Main::Puzzle);
    he.waitFor<vqGameUiPuzzleStartPopup>();
    he.press(item.button(prestage::FirstItem));
    buyItems(he, offer, item.asset);
    he.back();
}

void buyHammers(Hands& he) {
    enterStage(he);
    he.pilot.tap(vqLayerPuzzleLeftUi::getUIPos(puzzle::slotOf(puzzle::Item::Hammer)));
    buyItems(he, puzzle::WindowBuyItem::Few, Assets::InGameItem1);
    leaveStage(he);
}

void buyMoves(Hands& he) {
    constexpr int buy = 100;
    enterStage(he);
    vqLayerPuzzle::the().board().progress.movesLeft = 0; // as after a bad game
    he.waitFor<vqWindowLackMoveTurn>();
    he.press(buy);
    leaveStage(he);
}

void win(Hands& he) {
    he.diary.done.insert("double coins"); // a deed of its own
    he.press(Main::Puzzle);
}

void winTwiceTheCoins(Hands& he) { he.press(Main::Puzzle); }

constexpr int hour = 3600, hoursUntilAllIsFull = 13;

void emptyCafe(Hands& he) {
    constexpr int cafe = 1;
    he.beAway(hoursUntilAllIsFull * hour);
    tapRentBubble(he.pilot, cafe);
    he.pause();
}

void emptyAll(Hands& he) {
    he.beAway(hoursUntilAllIsFull * hour);
    openWindow<vqWindowGetBuildingRewardAll>(canvas::app::scene());
    he.pause();
}

void readStory(Hands& he) { he.press(Main::Story); }
void endSeason(Hands& he) { runErrand(he, "season"); }

const Deed all[] = {
    {.name = "purchase", .run = [](Hands& he) { runErrand(he, "purchase"); }},
    {.name = "gift", .run = [](Hands& he) { runErrand(he, "gift"); }},
    {.name = "fortune", .run = [](Hands& he) { runErrand(he, "fortune"); }},
    {.name = "name", .run = [](Hands& he) { runErrand(he, "name"); }},
    {.name = "outfit", .run = [](Hands& he) { runErrand(he, "outfit"); }},
    {.name = "boost",
     .run = [](Hands& he) { runErrand(he, "boost"); },
     .prepare = [](Hands& he) { runErrand(he, "outfit"); }},
    {.name = "companion", .run = changeCompanion},
    {.name = "hearts", .run = buyHearts},
    {.name = "free coins", .run = takeFreeCoins},
    {.name = "items", .run = buyItem<puzzle::WindowBuyItem::Few>, .changes = {{firstItem, "0"}}},
    {.name = "items after a video", .run = buyItem<puzzle::WindowBuyItem::Many>, .changes = {{firstItem, "0"}}},
    {.name = "hammers", .run = buyHammers, .count = Deed::Several},
    {.name = "moves", .run = buyMoves, .count = Deed::Several},
    {.name = "win", .run = win, .count = Deed::Several},
    {.name = "doubled coins", .run = winTwiceTheCoins, .count = Deed::Several},
    {.name = "event", .run = win, .prepare = beginEvent, .count = Deed::Several},
    {.name = "story", .run = readStory, .changes = {{"star", "2"}}},
    {.name = "decoration", .run = readStory, .prepare = seeStoriesTo<10026>, .changes = {{"star", "6"}}},
    {.name = "chapter", .run = readStory, .prepare = seeStoriesTo<10010>},
    {.name = "building", .run = emptyCafe, .hours = hoursUntilAllIsFull},
    {.name = "all buildings", .run = emptyAll, .hours = hoursUntilAllIsFull},
    {.name = "quest", .run = claimQuest},
    {.name = "achievement", .run = claimAchievement},
    {.name = "season", .run = endSeason, .prepare = playSeason, .hours = 6 * 24},
};
}

std::span<const Deed> deeds() { return all; }

void gainExperience(Hands& he) {
    he.press(Main::Puzzle);
    returnToTown(he);
    seeStoriesTo<10005>(he);
}

Json fortune() {
    const vqGameProgressData& he = player();
    Json buffs = Json::array(), events = Json::array(), counted = Json::array();
    for (int type = 0; type < BUFF_FIRST_SKIN + 100; ++type)
        if (vqBuffManager::the().isExistBuff(type))
            buffs.push(type);
    for (const vqGameEventData& event : he.getGameEventDataList())
        events.push(event.rewardProgress);
    for (int kind = QUEST_COUNT_STORY_OPENED; kind <= QUEST_COUNT_COINS_SPENT; ++kind) // all but those of a board
        counted.push(he.getDailyQuestStatics().getAchievementCount(kind));
    return belongingsOfPlayer().set("buffs", buffs).set("events", events).set("counted", counted);
}
}
