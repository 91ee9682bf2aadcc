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

bool isCinemaSceneMode(); // a cutscene plays
