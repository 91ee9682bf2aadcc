#include "engine/screen_metrics.h"
#include "canvas/app.h"
#include "devtools/game_log.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "net/protocol.h"
#include "progress/save.h"
#include <thread>

namespace {
int language() {
    auto save = vqSave::ifAny(); // tools and tests draw texts without a player
    return save ? save->getLanguage() : vqSave::English;
}

int sizeType(float w, float h) {
    if (w >= 1024 && h >= 600)
        return w >= 1920 && h >= 1080 ? 4 : h < 640 ? 5 : 3;
    if (w < 800 || h < 480)
        return w == 480 && h == 320 ? 1 : 5;
    if (w == 960 && h == 640)
        return 0;
    return w >= 960 && h >= 640 ? 5 : 2;
}

const std::thread::id firstThread = std::this_thread::get_id();

// Into the log, and `shown` into the one on the screen. Neither has a lock: a worker's marks wait for the game thread.
void mark(std::string logged, std::string shown) {
    canvas::Task write = [=] {
        if (auto logger = vqLogger::ifAny())
            logger->log(vqLogger::Info, logged);
        if (auto log = vqGameLog::ifAny(); log && !shown.empty())
            log->addLog(shown);
    };
    std::this_thread::get_id() == firstThread ? write() : canvas::app::post(std::move(write));
}

void logInfo(std::string_view pattern, CVector2<float> pair) {
    vqLogger::the().log(vqLogger::Info, pattern, pair.x, pair.y);
}
}

void initAppDefaultConfiguration() {
    LOG_TRACK_APPSFLYER_GAME_EVENT = true;
    const std::string host = engine::settings::text("game_server");
    LOGIN_SERVER_URL = host + net::loginPath;
    LOG_SERVER_V2_URL = host + net::logPath;
}

void initAppSizeInfo() {
    auto window = canvas::app::window();
    logInfo("window size = %f, %f", window);
    g_baseScreenSize = {960, 640};
    g_fillScale = {window.x / 960, window.y / 640};
    auto fit = std::min(g_fillScale.x, g_fillScale.y), cover = std::max(g_fillScale.x, g_fillScale.y);
    g_defaultScale = {fit, fit};
    g_defaultScaleMax = {cover, cover};
    g_scaledCenterPos = {(window.x - 960 * fit) / 2, (window.y - 640 * fit) / 2};
    g_gameUiScale = std::min(window.y / 1080, window.x / 1920);
    g_appSizeType = sizeType(window.x, window.y);

    constexpr const char* names[] = {"DEFAULT", "RETINA", "800", "1280", "FULLHD"};
    if (g_appSizeType < 5)
        vqLogger::the().log(vqLogger::Info, "app size APP_SIZE_%s", names[g_appSizeType]);
    logInfo("game window size  %.1f, %.1f", window);
    logInfo("g_defaultScale x=%f, %f", g_defaultScale);
    logInfo("g_scaledCenterPos x=%f, %f", g_scaledCenterPos);
    logInfo("g_fillScale x=%f, %f", g_fillScale);
}

std::string TEXTURE_FONT_NAME(bool asPath, bool, std::string_view name) {
    if (!asPath)
        return std::string(name);
    if (language() == vqSave::Japanese)
        return "font/NotoSansMonoCJKjp-Bold.otf"; // the other fonts have no kanji
    return "font/" + std::string(name.empty() ? "BMHANNAPro.ttf" : name);
}

bool isUseNaverLogin() { return true; }
bool isUseNaverCafe() { return language() == vqSave::Korean; }
bool isUseEUPrivacyPolicy() { return language() != vqSave::Korean; }

void checkMemory(std::string_view tag) {
    static int64_t last = 0;
    auto free = vqLib::getFreeMemory();
    auto line = canvas::formatText("*%s mem = %.1fM, gap=%.1f", {tag, free / 1048576.f, (free - last) / 1048576.f});
    mark(line, line);
    last = free;
}

void checkElapsed(const std::string& name, int depth) {
    thread_local std::map<std::string, int64_t> running;
    std::string indent(std::max(depth, 0), ' ');
    auto now = vqLib::getTimeMilliSec();
    if (auto [start, first] = running.try_emplace(name, now); first)
        mark(indent + "[[" + name + " ss", "");
    else {
        auto gap = canvas::formatText("gap=%0.3f", {(now - start->second) * 0.001f});
        mark(indent + "]]" + name + " ee " + gap, name + " " + gap);
        running.erase(start);
    }
}
