// The gallery's pages of quests and events, with a player who is in the middle of them.
#include "canvas/app.h"
#include "devtools/gallery.h"
#include "engine/screen_metrics.h"
#include "events/quests/window_daily_quest.h"
#include "events/timed/layer_event_progress.h"
#include "events/timed/window_game_event_common.h"
#include "gamedata/quests.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/time_actions.h"

namespace devtools {
namespace {
using namespace canvas;

Node* startOn(Node& page) {
    // The order matters: startGame does its setting up at the first visit only, while initGame
    // runs at every visit. The pages change the player after both.
    startGame();
    vqSave::the().initGame();
    Node* town = page.add(build<ColorLayer>(Rgb{158, 215, 124}, 255));
    // The town keeps the window's units and is shrunk to the page's height: a page 900 high in a
    // window of 1000 gives 0.9.
    town->setScale(page.size().y / app::window().y);
    return town;
}

int run(std::string_view type) {
    const auto* row = vqGameDataEventManager::the().first([=](auto& event) { return event.type == type; });
    // A type that has no row in the game data is still entered, with the index -1, and -1 is then
    // what the caller gets back.
    player().gameEventDataList.push_back({row ? row->index : -1, 50000, 3, 1});
    return player().gameEventDataList.back().eventIndex;
}

void showQuests(Node& page) {
    Node* town = startOn(page);
    player().initDailyQuest();
    vqTimeActionManager::the().remainDailyQuestTime = 30000;
    // The slot moves on even when it has no quest, so each share stays with its slot. Multiplying
    // before dividing keeps the whole numbers close: a goal of 10 with two thirds gives 20 / 3 =
    // 6.
    for (size_t slot = 0; const int thirds : {2, 3, 3, 1, 3})
        if (const vqGameDataQuest* quest = player().dailyQuestProgress[slot++].getDataQuest())
            player().getDailyQuestStaticsRef().addQuestCount(quest->dataIndex, quest->value1 * thirds / 3);
    // Both of these slots were filled to three thirds above. The last slot is full too but keeps
    // its reward waiting.
    player().dailyQuestProgress[1].isReceivedReward = player().dailyQuestProgress[2].isReceivedReward = true;
    player().currentStage += 12;
    openWindow<vqWindowDailyQuest>(town);
}

void showEvent(Node& page, std::string_view type) {
    // Has to come before run, which reads the game's data and writes to the player.
    Node* town = startOn(page);
    vqWindowGameEventCommon::makeGameEventWindow(town, framework::modalHeight, run(type));
}

template<class Strip> void addStrip(Node& town, std::string_view type, float x) {
    auto* strip = town.add(build<Strip>());
    strip->initLayer(nullptr, run(type));
    strip->setScale(getGameUiScale());
    strip->setPosition({app::window().x * x, app::window().y / 3});
}

const GalleryPage quests{"Quests", showQuests};
const GalleryPage rewardEvent{"Reward event", [](Node& page) { showEvent(page, "lucky_eye"); }};
const GalleryPage hotTime{"Hot time", [](Node& page) { showEvent(page, "event_go_1"); }};
const GalleryPage strips{"Event strips", [](Node& page) {
                             // Called once for both strips, since each call adds another town and
                             // sets the save up again.
                             Node* town = startOn(page);
                             addStrip<vqLayerEventProgress>(*town, "lucky_eye", 0.25f);
                             addStrip<vqLayerEventProgress_Go>(*town, "event_go_1", 0.6f);
                         }};
}
}
