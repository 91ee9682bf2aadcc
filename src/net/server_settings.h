// What the server sets for all players. Without one the values here hold. The cap of hearts and the last stage and
// chapter stand in progress/game_progress.h.
#pragma once
#include "canvas/json.h"

struct vqShopEventData { // packages that the shop offers for a while; the texts are keys of the text table
    std::string title, desc, bottom_desc;
    std::string desc_resource; // its picture: "shop_event_1" to "shop_event_4"
    std::string shop_icon;     // on the main screen meanwhile
    std::string shop_title;
    std::vector<int> iap_index; // rows of the shop; none: no event runs

    void initFromJsonValue(const canvas::Json&);
};

inline std::string SERVER_URL; // of this player's game server; told by the login server. Holds a secret: never log it
inline std::string SERVER_VERSION, LAST_VERSION_AOS, LAST_VERSION_IOS;

inline int FAIL_RECOMMEND_PUZZLE_ITEM_GAP = 2; // failures of a stage between two offers of help
inline int REQUIRE_USE_COLLECT_ALL_AD_WATCH_COUNT = 5;
inline int SURPRISE_COIN_STAGE_LIMIT = 1011, SURPRISE_COIN_OWN_COIN_LIMIT = 3000; // from this stage, below these coins
inline int SEASON_TICKET_PROMOTION_1_STAGE_LIMIT = 1017;
inline int CHALLENGE_MIN_STAGE = 1052, CHALLENGE_MIN_SCORE = 0;
inline canvas::Json RANKING_REWARD_DATA = canvas::Json::object();

inline int CURRENT_SHOP_EVENT_STATE = -1;             // 1: one runs
inline std::string SHOP_EVENT_MSG, SHOP_EVENT_MSG_EN; // its banner in Korean, and in all other languages
inline vqShopEventData CURRENT_SHOP_EVENT_DATA;

// Of this installation, from its settings
inline int VENDOR_ID = 0, PLATFORM_ID = 0;
inline std::string VENDOR_ID_STRING = "gp"; // the store that the game came from
inline std::string UPDATE_URL;              // the game's page in the store
void initServerConfiguration();

inline bool g_nextExitGame = false;   // the player went to the store for a new version
inline bool g_neetUpdateGame = false; // and must, before he can play on

// The server is closed for maintenance
inline bool g_isServerChecking = false;
inline std::string g_serverCheckingMsgKo, g_serverCheckingMsgEn, g_serverCheckURL;
inline int g_CafeBoardIndex = -1; // the community's article about it
