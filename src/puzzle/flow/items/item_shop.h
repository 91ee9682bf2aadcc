#pragma once
#include "canvas/node.h"
#include "puzzle/board/board.h"

namespace framework {
class RewardVideo;
}

namespace puzzle {
struct Deal;

// Sells the two items in the middle of a stage. It outlives its popup, as a video may.
class ItemShop : public canvas::Layer {
public:
    ItemShop();
    ~ItemShop() override;
    void drawBuyPopup(Item::Kind kind);
    bool closeBuyPopup(); // false: none was open

private:
    void choose(const Deal& deal);
    void watchFor(const Deal& deal);
    void handOver(const Deal& deal);

    canvas::Weak<canvas::Node> m_popup;
    std::unique_ptr<framework::RewardVideo> m_video;
};
}
