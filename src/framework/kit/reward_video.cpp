#include "framework/kit/reward_video.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/season_ticket_manager.h"

using platform::AdStep;

namespace framework {
namespace {
// Of the game's own steps, which stand still behind a phone's video: one that never started would hold its window.
constexpr float patience = 20;

void countPlace(const VideoOffer& offer) {
    if (offer.place)
        player().getAdWatchDataRef().addAdWatchCount(offer.place);
}

void report(const VideoOffer& offer, AdStep step) {
    if (offer.report)
        trackAd(*offer.report, step);
}
}

bool areStagesWithoutVideos() {
    const vqSeasonTicketManager* tickets = vqSeasonTicketManager::ifAny();
    return tickets && tickets->isExistAdFree();
}

void loadVideoIfNoneIsReady() {
    if (!vqAdx_isCanShowRewardBanner())
        vqAdx_rewardLoadRequest();
}

bool RewardVideo::show(canvas::Node& window, const VideoOffer& offer, Ended ended) {
    m_offer = offer;
    m_ended = std::move(ended);
    m_showing = std::make_shared<int>();
    m_isWatched = false;
    const bool isSpared = offer.isAroundStage && areStagesWithoutVideos();
    const bool isReady = !isSpared && vqAdx_isCanShowRewardBanner();
    if (offer.countsWhen == VideoOffer::Tapped || (isReady && offer.countsWhen == VideoOffer::Started))
        countPlace(offer);
    if (isReady || isSpared)
        report(offer, AdStep::Started);
    if (isReady) {
        vqAdx_showRewardBanner(this);
        waitForIt(window);
    } else if (isSpared)
        tellBefore(window, "shopadd_desc_104", [this] { earn(); });
    else {
        vqAdx_rewardLoadRequest();
        tellThatNoneIsReady(window);
    }
    return isReady;
}

void RewardVideo::waitForIt(canvas::Node& window) {
    window.after(patience, [this, showing = std::weak_ptr(m_showing), window = canvas::Weak(&window)] {
        if (showing.expired() || !m_ended)
            return;
        g_isAdOpen ? waitForIt(*window.get()) : OnAdxRewardVideoClosed();
    });
}

void RewardVideo::OnAdxRewardVideoClosed() {
    if (!m_ended)
        return;
    if (m_isWatched) {
        player().getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_AD_WATCHED);
        earn();
    } else {
        report(m_offer, AdStep::Left);
        std::exchange(m_ended, {})(false);
    }
    vqAdx_rewardLoadRequest();
}

void RewardVideo::earn() {
    report(m_offer, AdStep::Watched);
    player().getDailyQuestStaticsRef().addQuestCount(m_offer.quest);
    pay();
}

void RewardVideo::pay() {
    if (m_offer.countsWhen == VideoOffer::Earned)
        countPlace(m_offer);
    std::exchange(m_ended, {})(true);
}

void RewardVideo::tellThatNoneIsReady(canvas::Node& window) {
    if (m_offer.paysWithoutVideo)
        tellBefore(window, "shopadd_desc_33", [this] { pay(); });
    else
        tellBefore(window, "msg_265", [this] { m_ended = {}; });
}

void RewardVideo::tellBefore(canvas::Node& window, const char* text, canvas::Task then) {
    m_isTelling = true;
    tell(window, textOf(text), [this, then = std::move(then), showing = std::weak_ptr(m_showing)] {
        if (showing.expired())
            return;
        m_isTelling = false;
        then();
    });
}
}
