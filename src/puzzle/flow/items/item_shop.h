#pragma once
#include "canvas/node.h"
#include "puzzle/flow/items/packs.h"

namespace platform {
class Video;
}

namespace puzzle {
// Sells the two items in the middle of a stage. It outlives its popup, as a video may.
class ItemShop : public canvas::Layer {
public:
    ItemShop();
    ~ItemShop() override;
    void drawBuyPopup(Item::Kind kind);
    bool closeBuyPopup(); // false: none was open

private:
    void choose(const Pack& pack);
    void watchFor(const Pack& pack);
    void handOver(const Pack& pack);
    void drawBuyItemEffect(const Pack& pack);

    canvas::Weak<canvas::Node> m_popup;
    std::unique_ptr<platform::Video> m_video;
};
}
