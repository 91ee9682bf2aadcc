#include "puzzle/start/offers.h"
#include "engine/logger.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "platform/analytics.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"

using namespace canvas;

namespace prestage {

void Offers::startWithVideo() {
    if (!m_popup.checkHeart() || m_popup.checkPopupCatAssist())
        return;
    showVideo({.place = ad::StageStart,
               .countsWhen = framework::VideoOffer::Started,
               .quest = QUEST_COUNT_AD_STAGE_START,
               .report = platform::AdOffer::StageStart,
               .paysWithoutVideo = true,
               .isAroundStage = true},
              [this](bool earned) { start(earned); });
}

void Offers::start(bool withBonus) {
    if (withBonus)
        vqLogger::the().log(vqLogger::Info, "vqGameUiPuzzleStartPopup::giveAdReward");
    player().puzzleStartFlags[vqGameProgressData::startWithAdReward] = withBonus;
    m_popup.startPuzzle();
}

void Offers::askToChangeStage() {
    const auto agreed = [this] {
        showVideo({.isAroundStage = true}, [this](bool earned) {
            if (earned)
                m_popup.changeChallengeStage();
        });
    };
    const char* question = framework::areStagesWithoutVideos() ? "change_stage" : "kopz_desc_003";
    framework::ask(m_popup, textOf(question), agreed, {.choice = framework::yesOrNo, .over = &m_popup});
}

void Offers::showVideo(const framework::VideoOffer& offer, framework::RewardVideo::Ended ended) {
    if (m_popup.refuseAfterSeason()) // nothing could be given for it
        return;
    m_video.show(m_popup, offer, [this, ended = std::move(ended)](bool earned) {
        vqLogger::the().log(vqLogger::Info, "vqGameUiPuzzleStartPopup::OnAdxRewardVideoClosed");
        if (m_popup.running())
            ended(earned);
    });
}
}
