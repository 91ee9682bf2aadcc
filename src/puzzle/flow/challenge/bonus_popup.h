#pragma once
#include "framework/kit/reward_video.h"
#include "framework/kit/window_common.h"

namespace puzzle {
// Offers a video for a larger bonus, after a win late in a run.
class BonusPopup : public vqWindowCommon {
public:
    enum Button { Take = 117, Watch };
    static constexpr int mostMovesLeft = 100; // with more, the bonus is added without it
    static int extraOf(int bonus, int draw) { return int(int64_t(bonus) * (draw + 10) / 100); } // a draw of 0 to 90

    void initWindow(int bonus, std::function<void(int bonus)> book); // which is called once, when it closes

private:
    void clicked(int number) override;
    void offerVideo();
    void ADReward_ChallengeBonus();

    int m_bonus = 0;
    framework::RewardVideo m_video;
};
}
