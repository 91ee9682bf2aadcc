#include "platform/analytics.h"
#include "engine/logger.h"
#include "platform/back_end.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using std::string;
using std::string_view;
using std::to_string;

namespace {
bool isOn = true;
string tag;

platform::Analytics* service() { // null: what would be sent is dropped
    engine::Device* device = engine::Device::ifAny();
    return isOn && device ? &device->analytics() : nullptr;
}

string tagged(string_view name) { return tag + string(name); }

void note(string_view what, string_view name) { // names only: the values may tell who the player is
    if (vqLogger* logger = vqLogger::ifAny())
        logger->log(vqLogger::Debug, "%s %s", what, name);
}
}

void trackGameEvent(string_view category, string_view action, string_view label, int value) {
    note("trackGameEvent", category);
    analyticsTrackEvent(category, action, label, value);
}

void trackFunnel(string_view step) {
    note("trackFunnel", step);
    if (LOG_TRACK_FIREBASE_GAME_EVENT)
        analyticsLogEvent(step);
}

void trackEventLog(string_view name, std::span<const string> pairs) {
    if (!LOG_TRACK_FIREBASE_GAME_EVENT || pairs.size() % 2 != 0)
        return;
    note("trackEventLog", name);
    std::vector<string> list{"UserID", player().userId};
    list.insert(list.end(), pairs.begin(), pairs.end());
    analyticsLogEvent(name, list);
}

void trackEventLog(string_view name, std::initializer_list<string> pairs) { trackEventLog(name, std::span(pairs)); }

void trackAd(platform::AdOffer offer, platform::AdStep step) {
    trackEventLog("AD", {"CHKind", to_string(int(offer)), "Step", to_string(int(step))});
}

void trackEventLogCoinGet(int source, int64_t amount, int64_t balance) {
    trackEventLog("CoinGet",
                  {"GetContents", to_string(source), "GetCoin", to_string(amount), "KeepCoin", to_string(balance)});
}

void trackEventLogCoinUse(int use, int count, int coins, int64_t balance) {
    trackEventLog("CoinUse", {"UseContents", to_string(use), "ItemCount", to_string(count), "UseCoin", to_string(coins),
                              "KeepCoin", to_string(balance)});
}

void trackEventLogByType(string_view name, int first, int second, string_view third, string_view fourth) {
    if (LOG_TRACK_FIREBASE_GAME_EVENT)
        analyticsLogEventByType(name, first, second, third, fourth);
}

void setUseAnalytics(bool on) { isOn = on; }
void analyticsSetTag(string_view text) { tag = text; }

void analyticsTrackPage(string_view name, bool flag) {
    note("analyticsTrackPage", name);
    if (auto* to = service())
        to->page(tagged(name), flag);
}

void analyticsTrackEvent(string_view category, string_view action, string_view label, int value) {
    if (auto* to = service())
        to->gameEvent(tagged(category), string(action), string(label), value);
}

void analyticsLogEvent(string_view name) {
    if (auto* to = service())
        to->event(string(name));
}

void analyticsLogEvent(string_view name, std::span<const string> list) {
    if (auto* to = service())
        to->event(string(name), list);
}

void analyticsLogEventByType(string_view name, int first, int second, string_view third, string_view fourth) {
    if (auto* to = service())
        to->typedEvent(string(name), first, second, string(third), string(fourth));
}

void analyticsBuyItem(string_view item, string_view second, string_view third, double count, double price) {
    if (auto* to = service())
        to->purchase(tagged(item), string(second), string(third), int(count), price);
}

void adjust_setEvent(const string& token) {
    if (engine::Device* device = engine::Device::ifAny())
        device->analytics().attribute(token);
}
