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

void Offers::startWithVideo() {
    if (!m_popup.checkHeart())
        return;
    if (m_popup.checkPopupCatAssist())
        return;
    if (!vqSeasonTicketManager::the().isExistAdFree())
        return showVideo({.place = ad::StageStart,
                          .countsWhen = framework::VideoOffer::Started,
                          .quest = QUEST_COUNT_AD_STAGE_START,
                          .report = AdOffer::StageStart,
                          .paysWithoutVideo = true},
                         [this](bool earned) { start(earned); });
    m_isTelling = true;
    trackAd(AdOffer::StageStart, AdStep::Started);
    framework::tell(m_popup, textOf("shopadd_desc_104"), [this] {
        m_isTelling = false;
        trackAd(AdOffer::StageStart, AdStep::Watched);
        player().getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_AD_STAGE_START);
        start(true);
    });
}

void Offers::start(bool withBonus) {
    if (withBonus)
        vqLogger::the().log(vqLogger::Info, "vqGameUiPuzzleStartPopup::giveAdReward");
    player().puzzleStartFlags[vqGameProgressData::startWithAdReward] = withBonus;
    m_popup.startPuzzle();
}

void Offers::askToChangeStage() {
    const auto agreed = [this] {
        showVideo({}, [this](bool earned) {
            if (earned)
                m_popup.changeChallengeStage();
        });
    };
    framework::ask(m_popup, textOf("kopz_desc_003"), agreed, {.choice = framework::yesOrNo, .over = &m_popup});
}

void Offers::showVideo(const framework::VideoOffer& offer, framework::RewardVideo::Ended ended) {
    m_video.show(m_popup, offer, [this, ended = std::move(ended)](bool earned) {
        vqLogger::the().log(vqLogger::Info, "vqGameUiPuzzleStartPopup::OnAdxRewardVideoClosed");
        if (m_popup.running())
            ended(earned);
    });
}
}
