// Where the login and the event log are sent. The login's answer names the game server.
#pragma once
#include "prelude.h"

inline std::string LOGIN_SERVER_URL, LOG_SERVER_V2_URL;
inline bool LOG_TRACK_APPSFLYER_GAME_EVENT = false;

void initAppDefaultConfiguration(); // from the setting "game_server"
