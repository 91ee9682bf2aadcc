#include "story/cinema_mode.h"
#include "gamedata/stories.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "script/script_api.h"
#include "story/cinema/layer_cinema_scene.h"

bool isCinemaSceneMode() { return vqLayerCinemaScene::ifAny(); }

void setCurrentCinemaSpeedMode(int mode) {
    g_cinema.speedMode = mode == CINEMA_SPEED_FAST ? mode : CINEMA_SPEED_NORMAL;
    SetGameTimeScale(1 / float(g_cinema.speedMode));
}

static std::string sceneOf(const vqGameDataStory& story) { return "scene_" + story.storyCutClear; }

bool story::requestCinema(int story, Showing showing) {
    const vqGameDataStory* row = vqGameDataStoryManager::the().getCommonGameDataByIndex(story);
    if (row)
        g_storyRequests.cinema = {.value = story,
                                  .isReplay = showing == Showing::Replay,
                                  .isPending = true,
                                  .isFromStoryList = showing == Showing::First,
                                  .sceneName = sceneOf(*row)};
    return row;
}

void story::giveWhatWasMissed() {
    for (const vqGameDataStory& seen : vqGameDataStoryManager::the()) {
        const bool playsAgain = seen.index == player().getUnfinishedStory(); // and then shows what it gives
        vqCinemaSceneManager cutscene;
        if (player().isClearedStory(seen.index) && !playsAgain && cutscene.initScene(sceneOf(seen) + ".xml", false))
            cutscene.giveForGood();
    }
}
