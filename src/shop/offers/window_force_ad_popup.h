#pragma once
#include "framework/kit/reward_video.h"
#include "framework/kit/window_common.h"

// Coins for a video, offered by the town after a stage. The town's next popup follows it.
class vqWindowForceAdPopup : public vqWindowCommon {
public:
    enum Type {
        FirstCoins = 1, // returns until it was watched
        SurpriseCoins   // comes once
    };
    void initWindow(int type);
    void leave() override;
    static int drawCoins(int type);

private:
    void initForceAd();
    void clicked(int) override { clickWatchAd(); }
    void clickWatchAd();
    void giveAdReward();

    int m_type = -1;
    bool m_isPaid = false;
    framework::RewardVideo m_video;
};
