// The numbers that the game and its servers agree on.
#pragma once
#include "canvas/json.h"

namespace net {

constexpr int buildNumber = 1136;               // a server may ask for a higher one
constexpr int DAILY_REWARD_RESET_GMT_HOUR = 15; // when a day begins, for everything daily

// On the host of the setting "game_server". The login names the game server; the test server needs no login.
constexpr const char* loginPath = "/marro/login_real/login/login.php";
constexpr const char* logPath = "/marro/log/log_v2.php";
constexpr const char* gameServerPath = "/marro/main/access.php";
constexpr const char* testServerPath = "/marro/marro_t_english/main/access.php";

// Many requests take an "action" that says which of several things is meant.
enum class Request {
    ServerInfo = 1,
    UserId = 3, // finds or makes the account
    Access = 4,
    UserSetting = 5, // one key in each request
    ChangeLoginType = 6,
    Nickname = 9,
    GiftList = 11,
    ReceiveGifts = 12,
    GiftCount = 13,
    StageLog = 14, // start_stage, fail_stage, clear_stage
    StoryProgress = 15,
    AssetChange = 16,
    TutorialProgress = 17,
    DecoLevels = 18,
    NpcsAndSkins = 19, // npc_open, set_skin
    ServerCheck = 20,  // check_hearts, check_buff, check_daily_reward, check_daily_quest, check_season_ticket
    Rewards = 21,
    DailyReward = 22,
    Shop = 23,       // shop_list, purchase, purchase_shop_item, log
    GameEvents = 24, // activate, add_progress
    AdCounters = 25, // see_ad, add_promotion_see_cnt
    Login = 26,      // the only one for the login server: where is the game server?
    AccountLeave = 27,
    GameEventReward = 28,
    ConnectionLog = 29,
    ActionUpdate = 30,
    Quests = 31,          // update_statics, update_achievement_data, reset, get_reward, reset_by_ads
    Ranking = 32,         // register_score, request_ranking, request_past_ranking_list, request_reward, get_reward
    BuildingRewards = 33, // update_state, get_reward, get_reward_all, open_bulding
    RewardsByType = 34,   // tells of an achievement, buy_skin or daily_quest by a "type"; others pay and take for it
    TestDeleteAll = 10000,
    TestReset = 10001,
};

// Changes nothing on the server. All others are kept on the disk until they are answered, so one that is missing here
// is merely sent once too often.
constexpr bool onlyAsks(Request request, std::string_view action) {
    switch (request) {
    case Request::Login:
    case Request::ServerInfo:
    case Request::UserId:
    case Request::Access:
    case Request::GiftList:
    case Request::GiftCount:
    case Request::ServerCheck:
    case Request::ConnectionLog:
    case Request::ActionUpdate:
    case Request::RewardsByType: return true;
    case Request::Shop: return action == "shop_list" || action == "log";
    case Request::Ranking: return action.starts_with("request_");
    case Request::BuildingRewards: return action == "update_state";
    default: return false;
    }
}

// What an entry of an answer tells the game to do.
enum class Command {
    Error = 2000,
    ServerTime = 2001,
    UserInfo = 2002,
    SaveData = 2003,
    Assets = 2004,
    Stages = 2005,
    Decos = 2006,
    Npcs = 2007,
    Tutorials = 2008,
    Stories = 2009,
    Chapters = 2010,
    Hearts = 2011,
    DailyReward = 2012,
    Buffs = 2013,
    Shop = 2014,
    GameEvents = 2015,
    Reward = 2016,
    AdCounters = 2017,
    ReceivedAssets = 2018,
    GameServer = 2019,
    ReturnMessage = 2020,
    Maintenance = 2021,
    LeavingOrBlocked = 2022,
    DailyQuests = 2023,
    BuildingRewards = 2024,
    Ranking = 2025,
    Skins = 2026,
    PurchasedItems = 2027,
    RankingReward = 2028,
    PastRankings = 2029,
    Achievements = 2030,
    SeasonTickets = 2031,
};

enum class ServerKind { Login, Game };

enum Result { // the "ret" of an entry
    FatalError = 1003,
    Rejected = 1004,
    NicknameUnfit = 1005,
    NicknameTaken = 1006,
    NicknameChangedBefore = 1007,
    NicknameRefused = 1008,
    UnknownUser = 1009,
    LackOfResources = 1010,
    LackOfItems = 1011,
};

enum ErrorCode { // the "error_code" of Command::Error. Those from 10000 to 10004 without a name here end the game
    FirstFatalError = 10000,
    MustRestart = 10003,
    LastFatalError = 10004,
    NoSuchUser = 10005,
    AccountClosed = 10006,
    Refused = 10007,        // no box: only the one who asked hears of it
    UnknownRequest = 10008, // nor here: one of our names is misspelt
};

enum LoginType { NoLogin = -1, GuestLogin, GameServiceLogin, GameCenterLogin, CommunityLogin, AppleLogin };
constexpr bool isLoginType(int64_t type) { return type >= GuestLogin && type <= AppleLogin; }

// The random id of a request, among its parameters: by it the server knows a repeat from a second request.
constexpr const char* requestId = "claim";
// What changes something may wait for days. It keeps the time when it was made, by the device's clock, and says how
// long it has waited when it goes out, so a clock that is wrong does no harm; both in ms. And it names the day on which
// it was made, as the server had told it.
constexpr const char *timeOfRequest = "made_at", *waitOfRequest = "waited", *dayOfRequest = "day";
// The ids of a deal's requests begin alike: goods are never dropped without their price, or charged when owned before.
constexpr std::string_view dealOf(std::string_view id) { return id.substr(0, id.find('-')); }

constexpr bool hasNicknameLength(size_t signs) { return signs >= 2 && signs <= 10; }

inline canvas::Json action(const char* name) { return canvas::Json::object().set("action", name); }
}
