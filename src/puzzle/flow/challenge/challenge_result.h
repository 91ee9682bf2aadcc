#pragma once
#include "framework/kit/window_common.h"
#include "net/errand.h"

namespace challenge {
class RankingBoard;
}

namespace puzzle {
// After each stage of a run: reports the score, fetches the ranking, and shows it; if either fails, what is known.
class ChallengeResult : public vqWindowCommon {
public:
    enum Button { Rewards = 115, Main, HallOfFame = 119 };
    void initWindow(canvas::Task goOn, canvas::Task ended); // one of them is called, once

private:
    void requestRanking();
    void setChallengeResult();
    void clicked(int number) override;
    void clickMain();

    canvas::Task m_goOn, m_ended;
    net::Errand m_report, m_request;
    framework::Widgets m_around; // from the middle of the screen
    challenge::RankingBoard* m_ranking = nullptr;
    bool m_goesOn = false, m_isAnswered = false;
};
}
