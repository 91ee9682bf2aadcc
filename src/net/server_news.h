// What answers leave for the screens: about this player, and kept until the next answer of its kind.
#pragma once
#include "gamedata/assets.h"

struct vqGiftData {
    std::string db_key, sender_user_id, nickname, msg;
    int gift_type = 0, gift_amount = 0;
    int expire = 0, reg_after = 0; // seconds until it is gone, and since it came
    bool received = false;         // set by the gift box
};

struct vqRewardDataFromServer { // granted already; a screen only shows it
    std::string type;
    int data_index = 0;
    std::vector<int> reward_index_list;

    void initFromJsonValue(const canvas::Json&);
};

inline int g_gift_size = 0;
inline std::vector<vqGiftData> g_giftList;
void parseGiftListFromServer(const canvas::Json& gifts); // into g_giftList
void sortGiftList(std::vector<vqGiftData>& gifts);       // the newest first; equal ones turn their order round

// What the last gifts held
inline vqGameResourceData g_receivedAsset;
inline std::string g_receivedFrom;
inline std::vector<int> g_reveicedRewardIndexList;

inline std::vector<vqRewardDataFromServer> g_rewardDataFromServerList; // grows until a screen empties it
inline vqGameResourceData LATEST_RECEIVED_BUILDING_REWARD;
inline int g_current_activated_game_event = -1; // has just begun
inline bool g_needUpdateDailyQuestWindow = false;
inline bool g_isUpdateSeasonTicket = false;
inline bool is_exist_deleted_ticket_in_list = false; // one has run out; stays for the rest of the run
inline int g_nicknameRet = 0;                        // why a nickname was refused: a net::Result
inline std::string g_changeLoginTypeRet;             // "success" or "exist_login_type"
