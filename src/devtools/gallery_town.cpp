// The town with its people, and the shows that take it over.
#include "canvas/app.h"
#include "canvas/menu.h"
#include "canvas/text.h"
#include "devtools/gallery.h"
#include "engine/settings.h"
#include "framework/game.h"
#include "framework/scenes/state_game.h"
#include "framework/tutorial.h"
#include "gamedata/config.h"
#include "gamedata/town.h"
#include "maps/map_data.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "script/script_api.h"
#include "story/cinema_mode.h"
#include "story/windows/window_story.h"
#include "town/game_map.h"

namespace devtools {
using namespace canvas;
namespace {

constexpr float dayInAMinute = 0.1f;

vqGameMap& town() { return *vqGame::the().getCurrentGameMap(); }

void beginNewGame() {
    IS_SINGLE_MODE = true;
    vqSave::the().initGame();
    vqSave::the().setShowDebugFlag(int64_t(vqSave::NeverIdle) | lesson::NoneAtAll);
    player().getAdWatchDataRef().initFromJsonValue(Json().set("promotion_see_cnt", 1)); // no offer greets
}

void fillBubbles() {
    const vqGameDataBuildRewardManager& rewards = vqGameDataBuildRewardManager::the();
    for (int order = 0; order < rewards.getCommonGameDataSize(); ++order) {
        const vqGameDataBuildReward& row = *rewards.getCommonGameDataByOrder(order);
        const int quarters = order % 4 + 1, period = row.waitingTime * 60;
        if (player().isOpenedBuilding(row.buildingLayerId))
            player().updateBuildingRewardData({.buildingId = row.index,
                                               .fullRemainTime = float(period * (4 - quarters)) / 4,
                                               .currentRewardCount = row.value2 * quarters / 4,
                                               .fullPeriod = period});
    }
}

void openEverything() {
    for (const vqGameDataDeco& row : vqGameDataDecoManager::the())
        if (row.openedEpisode > 0)
            player().setClearStory(row.openedEpisode, true, false);
    for (const int decoSet : vqGameDataDecoManager::the().getUniqueSetIdList())
        if (!vqGameDataDecoManager::the().getGameDataDeco(decoSet, 1, 0).empty())
            player().setDecoLevel(decoSet, 1);
    vqSave::the().setShowDebugFlag(vqSave::the().getShowDebugFlag() | vqSave::EverybodyIsOpen);
    fillBubbles();
}

void playNextStory() {
    bool openedNext = false;
    if (const int chapter = player().getCurrentProgressChapter(); player().isClearedChapterByIndex(chapter))
        player().setClearChapter(chapter, true, true, openedNext);
    if (const int next = player().getCurrentFirstOpenedStoryIndex(); story::requestCinema(next, story::Showing::First))
        player().setClearStory(next, true, true);
}

void addSwitches(Node& page) {
    const std::pair<const char*, Task> switches[] = {
        {"a day in a minute", [] { SetGameTimeScale(g_gameTimeScale < 1 ? 1 : dayInAMinute); }},
        {"next light", [] { RunLuaScriptFile("change_weather"); }},
        {"a story", playNextStory},
        {"daily reward", [] { town().startShowDailyReward(); }},
    };
    Menu* menu = page.add(build<Menu>(), 1);
    menu->setPosition({});
    float x = page.size().x * 0.3f; // between the main screen's buttons
    for (const auto& [word, act] : switches) {
        auto label = Text::of(word, {.size = 24});
        label->setOutline(3, {74, 52, 36});
        Button* button = menu->add(build<Button>(label, nullptr, nullptr, [act = act](Button&) { act(); }), 0);
        button->setAnchor({0, 0});
        button->setPosition({x, 14});
        x += button->size().x + 24;
    }
}

void addTown(Node& page, bool isGrown) {
    startGame();
    beginNewGame();
    if (isGrown)
        openEverything();
    SetGameTimeScale(1);
    vqSave::the().loadGameMap();
    vqSave::the().getMapDataRef().mergeLayers();
    page.add(build<vqLayerGame>())->initGame();
    addSwitches(page);
}

void addStories(Node& page) {
    addTown(page, true);
    player().forceClearStoryTo(-1);
    vqWindowStory::make(town().parent(), framework::modalHeight, false)->selectReplayMenu();
}

const GalleryPage stories{"Stories", addStories};
const GalleryPage young{"Town of a new game", [](Node& page) { addTown(page, false); }};
const GalleryPage grown{"Town with everybody", [](Node& page) { addTown(page, true); }};
}
}
