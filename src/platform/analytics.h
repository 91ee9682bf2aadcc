// What the game reports about its use. Nothing here fails or answers. On the desktop tests read it in
// platform::Journal.
#pragma once
#include "prelude.h"

namespace platform { // the numbers of the reports
enum CoinSource { CoinsFromStage = 1, CoinsFromPurchase, CoinsFromAd, CoinsFromGift };
enum CoinUse {
    CoinsForHighScoring = 2,
    CoinsForPotato,
    CoinsForDrink,
    CoinsForWatch,
    CoinsForHammer,
    CoinsForBuddy,
    CoinsForMoves
};
enum class AdOffer { StoryList = 1, Shop, Hearts, DoubleCoins, StageStart, StoryReplay };
enum class AdStep { Started = 1, Left, Watched };
}

// The game's own words. All but the first are silent without this switch.
inline bool LOG_TRACK_FIREBASE_GAME_EVENT = true;
void trackGameEvent(std::string_view category, std::string_view action, std::string_view label, int value = 0);
void trackFunnel(std::string_view step); // how far players get
// Keys and values in turn; the player's id goes in front. An odd count sends nothing.
void trackEventLog(std::string_view name, std::span<const std::string> pairs);
void trackEventLog(std::string_view name, std::initializer_list<std::string> pairs);
void trackAd(platform::AdOffer, platform::AdStep); // the event "AD" with "CHKind" and "Step"
void trackEventLogCoinGet(int source, int64_t amount, int64_t balance);
void trackEventLogCoinUse(int use, int count, int coins, int64_t balance);
void trackEventLogByType(std::string_view name, int first, int second, std::string_view third, std::string_view fourth);

// The service beneath. The tag stands before pages, categories and bought items.
inline void initAnalytics(std::string_view /* trackingId */, float /* dispatchPeriod */) {} // the phone's side does it
void setUseAnalytics(bool on);
void analyticsSetTag(std::string_view tag);
void analyticsTrackPage(std::string_view name, bool flag = false);
void analyticsTrackEvent(std::string_view category, std::string_view action, std::string_view label, int value);
void analyticsLogEvent(std::string_view name);
void analyticsLogEvent(std::string_view name, std::span<const std::string> list);
void analyticsLogEventByType(std::string_view name, int first, int second, std::string_view third,
                             std::string_view fourth);
void analyticsBuyItem(std::string_view item, std::string_view second, std::string_view third, double count,
                      double price);

// Attribution: which campaign brought the player. Of these services only the first is connected.
void adjust_setEvent(const std::string& token);
inline void appsfly_setEvent(bool, std::string_view /* name */, int, std::string_view /* value */) {}
inline void appsfly_setRichEvent(std::string_view /* name */) {}
