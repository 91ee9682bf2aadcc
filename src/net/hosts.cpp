#include "net/hosts.h"
#include "engine/settings.h"
#include "net/protocol.h"

void initAppDefaultConfiguration() {
    LOG_TRACK_APPSFLYER_GAME_EVENT = true;
    const std::string host = engine::settings::text("game_server");
    LOGIN_SERVER_URL = host + net::loginPath;
    LOG_SERVER_V2_URL = host + net::logPath;
}
