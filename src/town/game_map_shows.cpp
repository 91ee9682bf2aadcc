// Cutscenes and the daily reward take the town as their stage, and give it back.
#include "engine/bgm.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "framework/kit/heights.h"
#include "framework/tutorial.h"
#include "maps/map_data.h"
#include "progress/save.h"
#include "shop/fortune/window_daily_reward.h"
#include "story/cinema/layer_cinema_scene.h"
#include "story/cinema_mode.h"
#include "town/game_map.h"
#include "town/units/map_unit.h"
#include "town/window_building_reward.h"

using namespace canvas;

namespace {
constexpr int storyThatLessonsFollow = 10002; // the story window stays closed after it

constexpr std::string_view loungeLayer = "Funi_1F_Lounge_4_0_0";
constexpr vqGameMap::Tile loungeDesk{112, 54};
constexpr Vec2 loungeFocus{16, 40}; // from him who works there
}

// --- cutscenes ---

void vqGameMap::startPendingCinema() {
    vqCinemaSceneStartData& request = g_storyRequests.cinema;
    request.isPending = false;
    if (isCinemaSceneMode())
        return;
    updateCloudLayer(true);
    setMinMaxScale(true);
    add(build<vqLayerCinemaScene>(), framework::coverHeight)
        ->initCinemaScene(request.sceneName + ".xml", request.value, request.isReplay);
    for (const auto& [building, bubble] : m_bubbles)
        if (bubble)
            bubble->updateBuildWindow(0);
}

void vqGameMap::startCinemaScene() {
    m_checkPending = false;       // its end asks again what is due
    m_progress.clearGameScript(); // it would hear the actors arrive, and send them on its own errands
    removeMapUnit();
    hideGameUi();
    vqTutorial::the().removeTutorialLayer(); // also when it pointed at another story
    makeItDay();
}

void vqGameMap::makeItDay() { getMapDataRef().setWeatherModeByLayerType(WEATHER_MODE_DAYTIME, 0, true); }

void vqGameMap::endCinemaScene() {
    showGameUi(true);
    m_progress.initGameScript();
    initMapUnit();
    updateMapUnitSkin(); // those who were made just now wear what they wear in cutscenes
}

void vqGameMap::endCinemaLayerFadeEffect() {
    if (!vqTutorial::the().completeCurrentTutorial("end_see_story", {}))
        nextCheckTutorial();
    if (g_storyRequests.cinema.isFromStoryList && g_storyRequests.cinema.value != storyThatLessonsFollow)
        g_storyRequests.showsStoryUi = true;
    vqSave::the().saveGame(true);
}

// --- the daily reward ---

void vqGameMap::startShowDailyReward() {
    m_progress.clearGameScript();
    removeMapUnit();
    updateCloudLayer(true);
    makeItDay(); // the town may sleep by now
    setMinMaxScale(true);
    getMapDataRef().getMapLayerRefByName(loungeLayer).setVisible(true);

    vqMapUnit& worker = getOrMakeMapUnit("0");
    worker.setPos(getMapData().getMapPosByTilePos(loungeDesk.x, loungeDesk.y));
    worker.setSpriteAlpha(1);
    worker.setSpriteState("work", town::frontRight, "");
    applyScale(float(1.8 * g_defaultScale.x));
    centerMap(worker.getPos() + loungeFocus);
    vqWindowDailyReward::make(parent(), vqWindowDailyReward::height);
}

void vqGameMap::endShowDailyReward() {
    vqLogger::the().log(vqLogger::Debug, "vqGameMap::endShowDailyReward()");
    removeMapUnit();
    m_progress.initGameScript();
    updateCloudLayer(false);
    getMapDataRef().getMapLayerRefByName(loungeLayer).setVisible(false);
    setMinMaxScale(false);
    centerDefault();
    vqBGM::the().play(townMusic);
}
