// What the town and its cutscenes tell each other.
#pragma once
#include "engine/types.h"

struct vqCinemaSceneStartData { // the town starts it with its next step
    int value = -1;             // the story
    bool isReplay = false, isPending = false, isFromStoryList = false;
    std::string sceneName; // without ".xml"
};
inline vqCinemaSceneStartData g_cinemaSceneStartData;

inline CVector2<int> g_lastUpdateMapTilePosInStoryMode{-1, -1}; // where the cutscene looked last
inline bool g_isCanSeeStoryAds = false;                         // the list of stories may offer its video
inline bool g_isNextShowStoryUi = false;                        // the town opens the story window at its next check
inline std::vector<int64_t> g_createdObjectListInCinemaSecne;   // its people, who go when it ends

inline bool IS_USE_SKIP_FIRST_STORY = true;        // not only replays can be skipped
inline float CINEMA_SCENE_AUTO_CLICK_DURATION = 1; // real seconds, in the fast mode

bool isCinemaSceneMode(); // a cutscene plays

inline bool g_isUseCinemaSkip = false;
inline bool isUseCinemaSkip() { return g_isUseCinemaSkip; }
inline void setUseCinemaSkip(bool on) { g_isUseCinemaSkip = on; }

enum CinemaSpeed { CINEMA_SPEED_NORMAL = 1, CINEMA_SPEED_FAST = 3 };
inline int g_currentCimenaSpeedMode = CINEMA_SPEED_NORMAL;
inline int getCurrentCinemaSpeedMode() { return g_currentCimenaSpeedMode; }
void setCurrentCinemaSpeedMode(int mode); // with the town's time
inline bool isAutoClickCinemaScene() {
    return g_currentCimenaSpeedMode == CINEMA_SPEED_FAST;
} // nothing waits for a tap

namespace story {
enum class Showing { First, Replay };
bool requestCinema(int story, Showing showing); // false: it has no row
}
