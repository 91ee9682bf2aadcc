// What the town and its cutscenes tell each other.
#pragma once
#include "engine/types.h"

struct vqCinemaSceneStartData { // the town starts it with its next step
    int value = -1;             // the story
    bool isReplay = false, isPending = false, isFromStoryList = false;
    std::string sceneName; // without ".xml"
};

struct StoryRequests { // made anew with each start
    vqCinemaSceneStartData cinema;
    bool canSeeAds = false;    // the list of stories may offer its video
    bool showsStoryUi = false; // the town opens the story window at its next check
};
inline StoryRequests g_storyRequests;

enum CinemaSpeed { CINEMA_SPEED_NORMAL = 1, CINEMA_SPEED_FAST = 3 };
struct CinemaMode {                             // made anew with each cutscene
    CVector2<int> lastUpdateMapTilePos{-1, -1}; // where it looked last
    std::vector<int64_t> createdObjects{};      // its people, who go when it ends
    bool usesSkip = false;
    int speedMode = CINEMA_SPEED_NORMAL;
};
inline CinemaMode g_cinema;

inline bool IS_USE_SKIP_FIRST_STORY = true;        // not only replays can be skipped
inline float CINEMA_SCENE_AUTO_CLICK_DURATION = 1; // real seconds, in the fast mode

bool isCinemaSceneMode(); // a cutscene plays

inline bool isUseCinemaSkip() { return g_cinema.usesSkip; }
inline int getCurrentCinemaSpeedMode() { return g_cinema.speedMode; }
void setCurrentCinemaSpeedMode(int mode);                                                // with the town's time
inline bool isAutoClickCinemaScene() { return g_cinema.speedMode == CINEMA_SPEED_FAST; } // nothing waits for a tap

namespace story {
enum class Showing { First, Replay };
bool requestCinema(int story, Showing showing); // false: it has no row

// Who closed the game in the middle of a story has paid for it: with the next start he has its people and decorations.
void giveWhatWasMissed();
}
