#pragma once
#include "framework/kit/window_common.h"
#include "gamedata/assets.h"
#include "shop/rewards/action_fly_asset.h"

// Shows one or two rewards on a board; when it closes they fly to the town's counters.
class vqWindowReward : public vqWindowCommon {
public:
    // With `claim` they are granted now (see shop::claimRewards): set the mark of what they are for before.
    virtual void initWindow(const std::vector<int>& rewardIds, bool claim, const std::string& desc);
    virtual void clickOk();
    void clickBackbutton() override { clickOk(); }
    void getReward(const std::string& desc);

protected:
    void initUi(); // board, title and buttons
    void showRewardList();
    void showRewardListSmall(); // up to seven
    void showReward(int rewardId, canvas::Vec2 at, const std::string& frameImage, bool small);
    void clicked(int) override { clickOk(); }

    std::vector<int> m_rewardIds;

private:
    vqGameResourceData m_before; // what the player had when it opened
    std::vector<vqActionFlyAsset::Gain> m_flights;
};
