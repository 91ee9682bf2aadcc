#include "story/layer_cinema_scene.h"
#include "engine/not_yet.h"
#include "framework/game.h"
#include "framework/kit/heights.h"
#include "framework/kit/screen_fade.h"
#include "gamedata/town.h"
#include "story/cinema_mode.h"
#include "town/action_open_object_event.h"
#include "town/game_map.h"

using namespace canvas;

bool isCinemaSceneMode() { return vqLayerCinemaScene::ifAny(); }

void vqLayerCinemaScene::initCinemaScene(const std::string&, int value, bool replay) {
    m_story = value;
    m_replay = replay;
    vqGame::the().getCurrentGameMap()->startCinemaScene();
    notYet("the scenes of a cutscene, and all of its end");
    Finger tap = everyFinger();
    tap.ended = [this](const Touch&) {
        endCinemaScene();
        leave();
    };
    listen(std::move(tap));
}

void vqLayerCinemaScene::endCinemaScene() {
    vqGameMap& town = *vqGame::the().getCurrentGameMap();
    town.removeMapUnit();
    town.endCinemaScene();
    town.setMinMaxScale(false);
    town.centerDefault();
    Task faded = [&town] { town.endCinemaLayerFadeEffect(); };
    if (const auto* building = m_replay ? nullptr : vqGameDataDecoManager::the().getGameDecoDataOpenEpisode(m_story)) {
        auto* reveal = town.add(build<vqActionOpenObjectEvent>());
        reveal->initAction(building);
        faded = [reveal] { reveal->endCinemaLayerFadeEffect(); };
    } else
        town.updateCloudLayer(false);
    town.parent()->add(build<vqLayerScreenFade>(), framework::fadeHeight)->initLayer(false, 1, std::move(faded));
}
