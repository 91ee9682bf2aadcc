// Tells how many videos it takes today until all buildings pay at once, shows them, and then starts the collecting.
#pragma once
#include "framework/kit/window_common.h"
#include "platform/ads.h"

class vqWindowCollectAllActivate : public vqWindowCommon, public vqAdxListener {
public:
    enum { Watch = 1000 };
    void initWindow();
    void clickWatchAd();

private:
    void clicked(int) override { clickWatchAd(); }
    void OnAdxRewardVideoCompleted(const std::string&, double) override { m_rewardEarned = true; }
    void OnAdxRewardVideoClosed() override;
    void updateAdWatchInfo();
    void setWatching(bool on);

    bool m_rewardEarned = false;
};
