#pragma once
#include "events/timed/window_game_event_common.h"
#include "framework/challenge_run.h"
#include "framework/kit/reward_video.h"
#include "net/errand.h"

namespace challenge {
class RankingBoard;
}

// The season's ranking, and the ways into a run. Once a closed season's reward is taken, its final ranking alone.
class vqWindowGameEvent_Challenge : public vqWindowGameEventCommon {
public:
    enum Button { Close = 100, FirstStart, CoinStart, VideoStart, NewStart, Continue, Rewards, HallOfFame };
    static constexpr int neededCoinForRetry = 300;

    static vqWindowGameEvent_Challenge* make(canvas::Node* parent, int z, int event);
    void initEvent(int event) override;
    void update(float dt) override;
    void clickStartButton() override {}
    void clickEventButton(int number) override;
    void setChallengeRankList(); // list and start buttons, of the ranking that the game holds

private:
    void initEventUi();
    void placeStartButtons();
    void setRetryButton();
    bool lowlevelWarning();
    void start(int button);
    void confirm(void (vqWindowGameEvent_Challenge::*start)());
    void startForCoins();
    void startForVideo();
    void restartChallengeMode(framework::ChallengeRun::Price price);
    void continueRun();
    void openStagePopup();

    framework::Widgets m_corners, m_starts; // from the middle of the screen
    challenge::RankingBoard* m_ranking = nullptr;
    net::Errand m_request;
    framework::RewardVideo m_video;
    bool m_hasWarned = false;
};
