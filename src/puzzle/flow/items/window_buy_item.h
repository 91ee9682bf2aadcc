#pragma once
#include "framework/kit/window_common.h"
#include "puzzle/flow/items/packs.h"

namespace puzzle {
// Offers the two packs of an item. Its opener does the buying.
class WindowBuyItem : public vqWindowCommon {
public:
    using Chosen = std::function<void(const Pack&)>;
    enum Button { Close = 107, ThreeHammers, TenHammers, ThreeBuddies, TenBuddies, Info };
    void initWindow(Item::Kind kind, Chosen chosen);
    void update(float dt) override;

private:
    void clicked(int number) override;
    void redrawBuyBtn();
    int numberOf(const Pack& pack) const;

    Item::Kind m_kind = Item::Hammer;
    Chosen m_chosen;
    int64_t m_coins = 0; // that the prices were coloured for
    canvas::Weak<canvas::Node> m_explanation;
};
}
