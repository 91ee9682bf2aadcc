// How the game's fixed design sizes fit the window.
#pragma once
#include "engine/types.h"

// Set once by initAppSizeInfo().
inline CVector2<float> g_baseScreenSize{960, 640};
inline CVector2<float> g_fillScale{1, 1};       // stretches a design-sized picture over the window
inline CVector2<float> g_defaultScale{1, 1};    // fits it in undistorted
inline CVector2<float> g_defaultScaleMax{1, 1}; // covers the window undistorted
inline CVector2<float> g_scaledCenterPos;       // where a centred design-sized area begins
inline float g_gameUiScale = 1;                 // of everything designed for 1920 x 1080
inline int g_appSizeType = 0;                   // 0: 960 x 640, 1: 480 x 320, 2: small, 3: 1280, 4: full HD, 5: other

void initAppSizeInfo();
inline float getGameUiScale() { return g_gameUiScale; }
inline int getTextureFontSize(float size) { return int(size * g_defaultScale.x); }
