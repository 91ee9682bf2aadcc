#pragma once
#include "framework/kit/window_common.h"
#include "puzzle/board/board.h"
#include "puzzle/goods/deal.h"

namespace puzzle {
const Goods& goodsOf(Item::Kind kind);

// Offers the two deals of an item. Its opener does the buying.
class WindowBuyItem : public vqWindowCommon {
public:
    using Chosen = std::function<void(const Deal&)>;
    enum Button { Close = 107, ThreeHammers, TenHammers, ThreeBuddies, TenBuddies, Info };
    void initWindow(Item::Kind kind, Chosen chosen);
    void update(float dt) override;

private:
    void clicked(int number) override;
    void redrawBuyBtn();

    Item::Kind m_kind = Item::Hammer;
    Chosen m_chosen;
    framework::Widgets m_stall;
    int64_t m_coins = 0; // that the prices were coloured for
    canvas::Weak<canvas::Node> m_explanation;
};
}
