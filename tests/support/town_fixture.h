// The town of the pack, on the screen. After emptyStreets() a test brings its own script.
#pragma once
#include "engine/state_manager.h"
#include "framework/scenes/state_game.h"
#include "gamedata/config.h"
#include "maps/map_data.h"
#include "net/network.h"
#include "net/server_news.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "script/game_script_manager.h"
#include "story/cinema_mode.h"
#include "support/game_fixture.h"
#include "town/game_map.h"
#include "town/units/map_unit.h"
#include <gtest/gtest.h>

struct TownGame : Game {
    using Tile = CVector2<int>;
    vqGameScriptManager& scripts = vqGameScriptManager::the();
    vqMapData& map = save.getMapDataRef();
    canvas::Weak<canvas::Node> layer;
    vqGameMap* town = nullptr;
    std::vector<std::pair<net::Request, canvas::Json>> requests;

    explicit TownGame(const canvas::Task& prepare = [] {})
        : Game({1920, 1080}) {
        canvas::files::setSearchPaths({"res/", "res/spine_data/", "res/spine_ui/", "res/spine_fx/"});
        IS_SINGLE_MODE = true;
        game.resetGameData();
        save.initGame();
        player().setCompleteTutorial(lesson::OpeningStory, true); // no fade holds the first touch back
        player().getAdWatchDataRef().initFromJsonValue(canvas::Json().set("promotion_see_cnt", 1)); // nor an offer
        g_showRecommendPuzzleItemStage = -1; // whatever earlier tests left
        vqNetwork::the().onRequest = [this](net::Request request, const canvas::Json& parameters) {
            requests.emplace_back(request, parameters);
        };
        prepare();
        save.loadGameMap();
        map.mergeLayers();
        enter();
    }
    ~TownGame() {
        scene()->clear();
        g_gameTimeScale = 1;
    }

    void enter() { // as after a stage
        scene()->clear();
        auto* made = scene()->add(canvas::build<vqLayerGame>());
        made->initGame();
        layer = made;
        town = game.getCurrentGameMap();
    }
    void emptyStreets() { // and an empty state of Lua
        town->removeMapUnit();
        scripts.init();
    }
    bool holds(const std::string& lua) { return scripts.runCommand("assert(" + lua + ")"); }
    vqMapUnit* unit(std::string_view id) { return town->getMapUnitManager()->getMapUnitByObjectId(id); }

    canvas::Vec2 bringIntoView(Tile tile) { // answers where its middle is on the screen
        town->centerMap(vqGameMap::standingPlace(tile));
        return town->getScreenPosByMapPos(vqGameMap::standingPlace(tile));
    }
    void tap(Tile tile) { pilot.tap(bringIntoView(tile)); }
    size_t countRequests(std::string_view action) const {
        return size_t(
            std::ranges::count_if(requests, [=](auto& one) { return one.second["action"].text() == action; }));
    }
};

// What the scripts print meanwhile.
inline std::string printedBy(const canvas::Task& work) {
    testing::internal::CaptureStdout();
    work();
    return testing::internal::GetCapturedStdout();
}
