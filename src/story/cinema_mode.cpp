#include "story/cinema_mode.h"
#include "gamedata/stories.h"
#include "script/script_api.h"
#include "story/cinema/layer_cinema_scene.h"

bool isCinemaSceneMode() { return vqLayerCinemaScene::ifAny(); }

void setCurrentCinemaSpeedMode(int mode) {
    g_cinema.speedMode = mode == CINEMA_SPEED_FAST ? mode : CINEMA_SPEED_NORMAL;
    SetGameTimeScale(1 / float(g_cinema.speedMode));
}

bool story::requestCinema(int story, Showing showing) {
    const vqGameDataStory* row = vqGameDataStoryManager::the().getCommonGameDataByIndex(story);
    if (row)
        g_storyRequests.cinema = {.value = story,
                                  .isReplay = showing == Showing::Replay,
                                  .isPending = true,
                                  .isFromStoryList = showing == Showing::First,
                                  .sceneName = "scene_" + row->storyCutClear};
    return row;
}
