#include "puzzle/start/offers.h"
#include "engine/logger.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "platform/analytics.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/season_ticket_manager.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"

using namespace canvas;
using platform::AdOffer;
using platform::AdStep;

namespace prestage {

void Offers::drawBuyPopup(const Item& item) {
    CloseBuyPopup();
    m_buyPopup = m_popup.add(build<BuyPopup>(item, m_popup.clicks()), height::Board);
}

void Offers::CloseBuyPopup() {
    if (const Weak<BuyPopup> open = std::exchange(m_buyPopup, nullptr))
        open->leave();
}

void Offers::buy(const Deal& deal) {
    if (!deal.price() || !m_buyPopup || m_isTelling)
        return;
    if (!deal.isAffordable())
        return m_popup.openShop();
    if (!deal.afterVideo)
        return deliver(deal);
    if (!showVideo([this, deal](bool watched) { (watched && deal.isAffordable()) ? deliver(deal) : CloseBuyPopup(); }))
        tell("msg_265");
}

void Offers::deliver(const Deal& deal) {
    deal.close();
    puzzle::drawBuyItemEffect(m_popup, deal, height::Bought);
    CloseBuyPopup();
    m_popup.showAssets();
}

void Offers::startWithVideo() {
    if (m_isTelling || !m_popup.checkHeart())
        return;
    trackAd(AdOffer::StageStart, AdStep::Started);
    if (m_popup.checkPopupCatAssist())
        return;
    if (vqSeasonTicketManager::the().isExistAdFree())
        tell("shopadd_desc_104", [this] { startAfterVideo(true); });
    else if (showVideo([this](bool watched) { startAfterVideo(watched); }))
        player().getAdWatchDataRef().addAdWatchCount(ad::StageStart);
    else
        tell("shopadd_desc_33", [this] { giveAdReward(); });
}

void Offers::startAfterVideo(bool watched) {
    trackAd(AdOffer::StageStart, watched ? AdStep::Watched : AdStep::Left);
    if (!watched)
        return m_popup.startPuzzle();
    player().getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_AD_STAGE_START);
    giveAdReward();
}

void Offers::giveAdReward() {
    vqLogger::the().log(vqLogger::Info, "vqGameUiPuzzleStartPopup::giveAdReward");
    player().puzzleStartFlags[vqGameProgressData::startWithAdReward] = true;
    m_popup.startPuzzle();
}

void Offers::askToChangeStage() {
    const auto agreed = [this] {
        if (!showVideo([this](bool watched) {
                if (watched)
                    m_popup.changeChallengeStage();
            }))
            tell("msg_265");
    };
    framework::ask(m_popup, textOf("kopz_desc_003"), agreed, {.choice = framework::yesOrNo, .over = &m_popup});
}

bool Offers::showVideo(platform::Video::Closed closed) {
    return m_video.show([this, closed = std::move(closed)](bool watched) {
        vqLogger::the().log(vqLogger::Info, "vqGameUiPuzzleStartPopup::OnAdxRewardVideoClosed");
        if (!m_popup.running())
            return;
        if (watched)
            player().getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_AD_WATCHED);
        closed(watched);
    });
}

void Offers::tell(std::string_view key, Task then) {
    m_isTelling = true;
    const auto closed = [this, then = std::move(then)] {
        m_isTelling = false;
        if (then)
            then();
    };
    framework::tell(m_popup, textOf(key), closed, {.over = &m_popup});
}
}
