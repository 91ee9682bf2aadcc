// What the server sets for all players. Without one the values here hold.
#pragma once
#include "prelude.h"

inline std::string SERVER_URL; // of this player's game server; told by the login server
inline std::string VENDOR_ID_STRING;
inline int FAIL_RECOMMEND_PUZZLE_ITEM_GAP = 2; // failures of a stage between two offers of help
inline int REQUIRE_USE_COLLECT_ALL_AD_WATCH_COUNT = 5;

inline bool g_nextExitGame = false;   // the player went to the store for a new version
inline bool g_neetUpdateGame = false; // and must, before he can play on
inline bool g_isServerChecking = false;
inline std::string g_serverCheckingMsgKo, g_serverCheckingMsgEn;
