#pragma once
#include "puzzle/view/places.h"
#include "puzzle/view/stamp.h"

namespace puzzle {
struct Board;

// While an item is in hand, all that it can't be used on is dark.
class ItemCover : public canvas::Layer {
public:
    bool init(const Board& board, const Places& places);
    static bool covers(const Board& board, Spot at);

private:
    void paint(canvas::Painter& painter) override;
    const Board* m_board = nullptr;
    Places m_places{{}, 1};
    Stamp m_black;
};
}
