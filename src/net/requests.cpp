/*
 * Builds the parameters of each request and passes them through send to vqNetwork::connect. Where
 * a caller may wait for the answer, the number from connect is handed back, so that the listener
 * can tell its request by it. Two of the functions check for single mode themselves and then send
 * nothing; the others call connect in either mode.
 */
#include "net/requests.h"
#include "engine/lib.h"
#include "engine/settings.h"
#include "net/login_manager.h"
#include "net/network.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using canvas::Json;
using net::action;
using net::Request;

namespace {
int send(Request request, const Json& parameters, vqNetworkListener* listener = nullptr, bool showLoading = false) {
    return vqNetwork::the().connect(request, parameters, listener, showLoading);
}

// Starting from Json::array() makes an empty list an empty array.
Json arrayOf(const auto& numbers) {
    Json array = Json::array();
    for (int number : numbers)
        array.push(number);
    return array;
}
}

void netSendAddAsset(const vqGameResourceData& asset, bool isUse, vqNetworkListener* listener, std::string_view reason,
                     int event) {
    // In single mode the listener isn't passed on, so a caller must not wait for its answer.
    if (IS_SINGLE_MODE)
        return;
    Json change = Json().set("action", reason).set("asset", asset.makeJsonValue()).set("is_use", isUse);
    // Without an event, as with the default of -1, the key is left out altogether.
    if (event > 0)
        change.set("event_index", event);
    send(Request::AssetChange, change, listener);
}

int netOpenBuff(int reward, vqNetworkListener* listener) {
    // The server gets a list even for a single reward: 7 goes out as [7].
    return send(Request::Rewards, action("get_reward").set("reward_list", Json().push(reward)).set("desc", "open_buff"),
                listener, listener != nullptr);
}

int netSendGameEventForReward(int64_t gameEvent, vqNetworkListener* listener) {
    // The 64-bit number travels as text, because JSON readers that use doubles lose digits above
    // 2^53.
    return send(Request::GameEventReward, action("update").set("game_event", std::to_string(gameEvent)), listener,
                listener != nullptr);
}

int netRequestRanking(int listLimit, std::string_view rankingIndex, vqNetworkListener* listener) {
    return send(Request::Ranking,
                action("request_ranking").set("list_limit", listLimit).set("ranking_index", rankingIndex), listener,
                true);
}

int netRequestPastRankingList(int listLimit, vqNetworkListener* listener) {
    return send(Request::Ranking, action("request_past_ranking_list").set("list_limit", listLimit), listener, true);
}

int netChangeLoginType(int loginType, vqNetworkListener* listener) {
    if (IS_SINGLE_MODE || !vqLoginManager::the().isLoginned(loginType))
        return -1;
    return send(Request::ChangeLoginType, vqLoginManager::the().getLoginData(loginType).makeJsonValue(), listener);
}

void netSendChangePuzzleCharacter(int character) {
    // Set at once, without waiting for an answer or undoing it on a failure.
    player().puzzleCharacter = character;
    send(Request::UserSetting, Json().set("puzzle_character", character));
}

void netSendCharacterSkin(int character, std::string_view skin) {
    send(Request::NpcsAndSkins, action("set_skin").set("skin", skin).set("character_index", character));
}

void netSendActionUpdate(std::string_view what) { send(Request::ActionUpdate, Json().set("param", what)); }

void netShopLog(std::string_view event, std::string_view name, std::string_view text, int number) {
    // With the action "log" onlyAsks is true, so this isn't kept on the disk as a purchase under
    // the same request is.
    send(Request::Shop,
         action("log").set("event", event).set("name", name).set("param_str", text).set("param_int", number));
}

void netRequestGiftSize() { send(Request::GiftCount, Json::object()); }

void netSendConnectionLog() {
    // The difference is in milliseconds: 90,000 is sent as 90.
    send(Request::ConnectionLog, Json().set("passSeconds", (vqLib::getTimeMilliSec() - g_appStartTime) / 1000));
}

void netUpdateVendorId() { send(Request::UserSetting, Json().set("vendor_id", VENDOR_ID)); }

// A vector keeps its order and repeats, so {3, 1, 3} gives [3,1,3]; from a set the same numbers
// come out as [1,3].
Json getJsonArray(const std::vector<int>& numbers) { return arrayOf(numbers); }
Json getJsonArray(const std::set<int>& numbers) { return arrayOf(numbers); }
