#include "framework/kit/reward_video.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"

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

void loadVideoIfNoneIsReady() {
    if (!vqAdx_isCanShowRewardBanner())
        vqAdx_rewardLoadRequest();
}

bool RewardVideo::show(canvas::Node& window, const VideoOffer& offer, Ended ended) {
    m_offer = offer;
    m_ended = std::move(ended);
    m_showing = std::make_shared<int>();
    m_isWatched = false;
    const bool isReady = vqAdx_isCanShowRewardBanner();
    if (offer.countsWhen == VideoOffer::Tapped || (isReady && offer.countsWhen == VideoOffer::Started))
        countPlace(offer);
    if (isReady) {
        report(offer, AdStep::Started);
        vqAdx_showRewardBanner(this);
        waitForIt(window);
    } else {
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
    report(m_offer, m_isWatched ? AdStep::Watched : AdStep::Left);
    if (m_isWatched) {
        for (const QuestCount count : {QUEST_COUNT_AD_WATCHED, m_offer.quest})
            player().getDailyQuestStaticsRef().addQuestCount(count);
        if (m_offer.countsWhen == VideoOffer::Earned)
            countPlace(m_offer);
    }
    std::exchange(m_ended, {})(m_isWatched);
    vqAdx_rewardLoadRequest();
}

void RewardVideo::tellThatNoneIsReady(canvas::Node& window) {
    m_isTelling = true;
    const auto answered = [this, showing = std::weak_ptr(m_showing)] {
        if (showing.expired())
            return;
        m_isTelling = false;
        const Ended ended = std::exchange(m_ended, {});
        if (!m_offer.paysWithoutVideo)
            return;
        if (m_offer.countsWhen == VideoOffer::Earned)
            countPlace(m_offer);
        ended(true);
    };
    tell(window, textOf(m_offer.paysWithoutVideo ? "shopadd_desc_33" : "msg_265"), answered);
}
}
