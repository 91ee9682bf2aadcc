#pragma once
#include "framework/kit/reward_video.h"
#include "gamedata/assets.h"
#include "shop/hearts/heart_window_page.h"

class vqLayerAssetHeart;

namespace shop {

// The player's hearts: full, coming back one by one, or endless. Those that come back can be bought, or had for a
// video.
class HeartsPage : public HeartWindowPage {
public:
    enum Button { Buy = 100, WatchVideo, Done };
    void update(float dt) override;

private:
    enum class State { None, Full, Charging, Infinite };
    void lay() override;
    void clicked(int number) override;
    void checkHeartWindow();
    void updateHeartWindow(State state);
    void layCharging();
    void sayGain(int hearts, float button); // above it

    void purchaseHeart();
    void watchVideo();
    void showHeartReward(int hearts);

    State m_state = State::None;
    vqGameResourceData m_shownAssets;
    canvas::Weak<vqLayerAssetHeart> m_counter;
    framework::RewardVideo m_video;
};
}
