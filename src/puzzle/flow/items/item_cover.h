#pragma once
#include "puzzle/view/board_cover.h"

namespace puzzle {
struct Board;

// While an item is in hand, all that it can't be used on is dark.
class ItemCover : public BoardCover {
public:
    bool init(const Board& board, const Places& places);
    static bool covers(const Board& board, Spot at);

private:
    bool isDark(Spot at) const override { return covers(*m_board, at); }
    void paint(canvas::Painter& painter) override;
    const Board* m_board = nullptr;
};
}
