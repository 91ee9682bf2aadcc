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

struct ServerSettings { // made anew with each start
    std::string version, lastVersionAos, lastVersionIos;
    int failRecommendPuzzleItemGap = 2; // failures of a stage between two offers of help
    int collectAllAdWatchCount = 5;
    int surpriseCoinStageLimit = 1011, surpriseCoinOwnCoinLimit = 3000; // from this stage, below these coins
    int seasonTicketPromotionStageLimit = 1017;
    int challengeMinStage = 1052, challengeMinScore = 0;
    canvas::Json rankingRewardData = canvas::Json::object();

    int shopEventState = -1;                  // 1: one runs
    std::string shopEventMsg, shopEventMsgEn; // its banner in Korean, and in all other languages
    vqShopEventData shopEventData;
};
inline ServerSettings g_server;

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
