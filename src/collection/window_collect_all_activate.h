// Tells how many videos it takes today until all buildings pay at once, shows them, and then starts the collecting.
#pragma once
#include "framework/kit/reward_video.h"
#include "framework/kit/window_common.h"

class vqWindowCollectAllActivate : public vqWindowCommon {
public:
    enum { Watch = 1000 };
    void initWindow();
    void clickWatchAd();

private:
    void clicked(int) override { clickWatchAd(); }
    void updateAdWatchInfo();

    framework::RewardVideo m_video;
};
