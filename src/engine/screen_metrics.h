// How the game's fixed design sizes fit the window, which font a text takes, and what depends on the language alone.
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

inline bool LOG_TRACK_APPSFLYER_GAME_EVENT = false;
inline std::string LOGIN_SERVER_URL, LOG_SERVER_V2_URL;

void initAppDefaultConfiguration();
void initAppSizeInfo();
inline float getGameUiScale() { return g_gameUiScale; }
inline int getTextureFontSize(float size) { return int(size * g_defaultScale.x); }
std::string TEXTURE_FONT_NAME(bool asPath, bool = false, std::string_view name = "");

bool isUseNaverLogin();
bool isUseNaverCafe();
bool isUseEUPrivacyPolicy();

void checkMemory(std::string_view tag);
void checkElapsed(const std::string& name, int depth = 0); // the first call starts the clock, the second one stops it
