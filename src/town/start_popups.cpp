/*
 * Collects the popups that are due in the town and opens them one at a time. reserve() builds the
 * queue anew from the player's progress, the server's settings and its news, and the order in
 * which it adds entries is the order in which they appear. openNext() then takes entries from the
 * front until one really opens. Most marks that something was seen are set at opening, so an offer
 * that never got its turn can be reserved again, whereas events are used up while reserving.
 */
#include "town/start_popups.h"
#include "engine/engine_root.h"
#include "engine/settings.h"
#include "engine/state_manager.h"
#include "events/tickets/window_season_ticket.h"
#include "events/timed/window_game_event_common.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/heights.h"
#include "framework/kit/node_helpers.h"
#include "framework/tutorial.h"
#include "gamedata/milestones.h"
#include "gamedata/quests.h"
#include "net/network.h"
#include "net/server_news.h"
#include "net/server_settings.h"
#include "platform/community.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/save_after_step.h"
#include "progress/season_ticket_manager.h"
#include "progress/time_actions.h"
#include "puzzle/start/stage_panel.h"
#include "shop/offers/window_force_ad_popup.h"
#include "shop/store/window_shop.h"
#include "story/cinema_mode.h"
#include "story/windows/window_story.h"

namespace town {
namespace {

// Both ends belong to the range, so the first offer can come at stages 1008, 1009 and 1010.
constexpr int firstOfferFrom = 1008, firstOfferTo = 1010; // stages

bool isResult(int event) { // of the challenge: its reward waits in the window
    const vqGameDataEvent* row = vqGameDataEventManager::the().getCommonGameDataByIndex(event);
    return row && row->id == "event_challenge_1_r";
}

// The challenge's result is worth a window only until its reward is taken, and the challenge
// itself only from the server's minimum stage on. Other events pass, even those without a row.
bool isEligible(int event) {
    if (isResult(event))
        return !player().getGameEventData(event).isGotReward;
    const vqGameDataEvent* row = vqGameDataEventManager::the().getCommonGameDataByIndex(event);
    if (row && row->id == "event_challenge_1")
        return player().currentStage >= g_server.challengeMinStage;
    return true;
}

bool openShop(canvas::Node* parent, vqWindowShop::Type type) {
    vqWindowShop::make(parent, framework::modalHeight, type);
    return true; // one that has nothing to show calls for the next popup itself
}

// reserveOffers() wants this count at 0, so raising it at opening keeps the package from being
// reserved again. The server gets the new count as well.
void countPackageSeen() {
    const int count = ++player().shopEventSeeCount;
    vqNetwork::the().connect(net::Request::UserSetting, canvas::Json::object().set("shop_event_see_cnt", count));
}

// On the parent, at the height of windows. False: nothing opened.
bool open(StartPopups::Entry entry, canvas::Node* parent) {
    using enum StartPopups::Kind;
    switch (entry.kind) {
    case FirstForcedOffer: return openWindow<vqWindowForceAdPopup>(parent, vqWindowForceAdPopup::FirstCoins);
    case SecondForcedOffer: return openWindow<vqWindowForceAdPopup>(parent, vqWindowForceAdPopup::SurpriseCoins);
    case SeasonPromotion: return openWindow<vqWindowSeasonTicketPromotion>(parent);
    case ShopPromotion:
        player().getAdWatchDataRef().addSeePromotionSeeCnt();
        return openShop(parent, vqWindowShop::Promotion);
    case ShopPackage: countPackageSeen(); return openShop(parent, vqWindowShop::PackageEvent);
    case ShopRecommendation: return openShop(parent, vqWindowShop::Recommend);
    case SeasonTicketEnd:
        player().setClearGameEvent(once::TicketEndNotice, true);
        return openWindow<vqWindowSeasonTicketEndPopup>(parent);
    case EventWindow:
        // Set for whichever event opens, a reward too, so ordinary events then wait until the day
        // number changes.
        player().eventGreetedOn = daysSince1970();
        progress::saveAfterStep();
        return vqWindowGameEventCommon::makeGameEventWindow(parent, framework::modalHeight, entry.event);
    case StoryWindow: return vqWindowStory::make(parent, framework::modalHeight, true);
    case Farewell: vqGame::the().startPuzzleUi(false); return true;
    case Community: cafe::CafeSdk::greet(); return true;
    }
    return false;
}
}

void StartPopups::reserve() {
    // Between two stages of a challenge they would open unseen, below the popup of the next one.
    if (isCinemaSceneMode() || vqGame::the().challenge().run.isOn())
        return;
    // Cleared only after the check above: a call during a cutscene or a challenge run leaves the
    // old queue as it was.
    m_waiting.clear();
    const bool comesFromStage = vqStateManager::the().getPrevState() == "st_stage";
    // A farewell drops both groups of offers, but an event window and the story window still come
    // before it in the queue.
    const bool isFarewellDue = comesFromStage && prestage::isFarewellDue(); // offers wait for the next time
    if (comesFromStage && !isFarewellDue)
        reserveAfterStage();
    if (!vqTutorial::isRunning() && !isFarewellDue)
        reserveOffers();
    reserveEvent();
    // The wish for the story window is used up here, whether or not the entry is ever opened.
    reserveIf(std::exchange(g_storyRequests.showsStoryUi, false), StoryWindow);
    reserveIf(isFarewellDue, Farewell);
    static bool communityChecked = false; // once in a run
    // The exchange stands first in the condition, so the first reserve() to come this far sets the
    // flag even if the other conditions fail, and later ones don't ask again.
    reserveIf(!std::exchange(communityChecked, true) && isUseNaverCafe() && !vqEngineRoot::the().isLowerModel(),
              Community);
}

void StartPopups::reserveIf(bool due, Kind kind) {
    if (due)
        m_waiting.push_back({kind});
}

void StartPopups::reserveAfterStage() {
    const vqGameProgressData& progress = player();
    const int stage = progress.currentStage;
    const bool isPoor = vqSave::the().getAsset(vqGameResourceData::Coin) < g_server.surpriseCoinOwnCoinLimit;
    reserveIf(!progress.isClearedGameEvent(once::FirstCoinOffer) && stage >= firstOfferFrom && stage <= firstOfferTo,
              FirstForcedOffer);
    reserveIf(!progress.isClearedGameEvent(once::SecondCoinOffer) && stage >= g_server.surpriseCoinStageLimit && isPoor,
              SecondForcedOffer);
    reserveIf(!IS_SINGLE_MODE && !progress.isClearedGameEvent(once::TicketOffer) && // only a server gives tickets
                  stage >= g_server.seasonTicketPromotionStageLimit,
              SeasonPromotion);
}

void StartPopups::reserveOffers() {
    const vqGameProgressData& progress = player();
    reserveIf(progress.getAdWatchData().promotionSeeCnt() == 0, ShopPromotion);
    reserveIf(!g_server.shopEventData.iap_index.empty() && progress.shopEventSeeCount == 0, ShopPackage);
    reserveIf(g_showRecommendPuzzleItemStage >= 1, ShopRecommendation);
    reserveIf(g_news.isExistDeletedTicket && !vqSeasonTicketManager::the().isExistSeasonTicket() &&
                  !progress.isClearedGameEvent(once::TicketEndNotice),
              SeasonTicketEnd);
}

// One window at most, but all events that waited count as shown. A new one or a reward opens it at any time, the others
// once a day.
void StartPopups::reserveEvent() {
    const bool hasGreetedToday = player().eventGreetedOn == daysSince1970();
    std::optional<int> shown;
    if (g_news.currentActivatedGameEvent >= 1) {
        // Reset to -1 even while a tutorial runs; the event is then not shown from here.
        const int event = std::exchange(g_news.currentActivatedGameEvent, -1);
        if (!vqTutorial::isRunning())
            shown = event;
    }
    // Marking each event as shown is what moves the loop on to the next, until a negative number
    // ends it. Suppose nobody was greeted today and the events are an ordinary one, an untaken
    // challenge result and another ordinary one: the first is chosen, the result replaces it, and
    // the last is passed over because something is chosen already. A result also replaces the
    // event from the news.
    for (int event; (event = player().getLastNeedShowGameEventInMain()) >= 0; player().setShowGameEventInMain(event))
        if (isEligible(event) && (isResult(event) || (!shown && !hasGreetedToday)))
            shown = event;
    if (shown && !vqEngineRoot::the().isLowerModel())
        m_waiting.push_back({EventWindow, *shown});
}

void StartPopups::openNext(canvas::Node* parent) {
    bool opened = false;
    // An entry that opens nothing is dropped and the next one tried, so a call opens one popup or
    // empties the queue.
    while (!opened && !m_waiting.empty()) {
        // Copied and removed before it opens, because a shop with nothing to show calls for the
        // next popup itself and must not meet its own entry again.
        const Entry next = m_waiting.front();
        m_waiting.pop_front();
        opened = open(next, parent);
    }
    if (opened) // some come only once, and the second tap or back key may have been for the window or story before
        restBackKey(*parent).listen(canvas::everyFinger());
}
}
