#pragma once
#include "framework/kit/reward_video.h"
#include "framework/kit/window_common.h"
#include "puzzle/goods/deal.h"

namespace puzzle {
// Sells an item by its two deals, before a stage and in it. Who lacks the coins gets the shop, and finds the window
// again behind it.
class WindowBuyItem : public vqWindowCommon {
public:
    enum Button { Few = 108, Many }; // for coins; for coins and a video
    void initWindow(const Goods& goods);
    void update(float dt) override;

private:
    void clicked(int number) override;
    void layDeal(const Deal& deal);
    void layPrices();
    void buy(const Deal& deal);
    void handOver(const Deal& deal);

    const Goods* m_goods = nullptr;
    int64_t m_coins = 0; // that the prices were coloured for
    framework::RewardVideo m_video;
};
}
