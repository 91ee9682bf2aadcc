#pragma once
#include "framework/kit/widgets.h"

// The board that holds today's fortune, or waits for it.
class vqLayerTodayBless : public canvas::Node {
public:
    static void preload();                              // the large sheet that it shares with all cards
    void initTodayBless(int rewardIndex, bool animate); // below 0: none yet. Animated, sparks come before the card
    void update(float dt) override;

private:
    void showRewardCard();
    int m_rewardIndex = -1;
    framework::Widgets m_widgets;
};
