/*
 * Works out how a 960 x 640 design fits the window and stores the results in globals. Until
 * initAppSizeInfo() has run, they hold their defaults.
 */
#include "engine/screen_metrics.h"
#include "canvas/app.h"
#include "engine/logger.h"

namespace {
// The order matters: 1280 x 720 gives 3 in the first branch, 1024 x 600 gives 5 for its height,
// and 800 x 480 falls through to 2.
int sizeType(float w, float h) {
    if (w >= 1024 && h >= 600)
        return w >= 1920 && h >= 1080 ? 4 : h < 640 ? 5 : 3;
    if (w < 800 || h < 480)
        return w == 480 && h == 320 ? 1 : 5;
    if (w == 960 && h == 640)
        return 0;
    return w >= 960 && h >= 640 ? 5 : 2;
}

void logInfo(std::string_view pattern, CVector2<float> pair) {
    vqLogger::the().log(vqLogger::Info, pattern, pair.x, pair.y);
}
}

void initAppSizeInfo() {
    auto window = canvas::app::window();
    logInfo("window size = %f, %f", window);
    g_baseScreenSize = {960, 640};
    g_fillScale = {window.x / 960, window.y / 640};
    auto fit = std::min(g_fillScale.x, g_fillScale.y), cover = std::max(g_fillScale.x, g_fillScale.y);
    g_defaultScale = {fit, fit};
    g_defaultScaleMax = {cover, cover};
    // Half of what the fitted area leaves over: 1280 x 720 gives a fit of 1.125 and begins at 100,
    // 0.
    g_scaledCenterPos = {(window.x - 960 * fit) / 2, (window.y - 640 * fit) / 2};
    g_gameUiScale = std::min(window.y / 1080, window.x / 1920);
    g_appSizeType = sizeType(window.x, window.y);

    constexpr const char* names[] = {"DEFAULT", "RETINA", "800", "1280", "FULLHD"};
    // Type 5 has no name; it would read past the array.
    if (g_appSizeType < 5)
        vqLogger::the().log(vqLogger::Info, "app size APP_SIZE_%s", names[g_appSizeType]);
    logInfo("game window size  %.1f, %.1f", window);
    logInfo("g_defaultScale x=%f, %f", g_defaultScale);
    logInfo("g_scaledCenterPos x=%f, %f", g_scaledCenterPos);
    logInfo("g_fillScale x=%f, %f", g_fillScale);
}
