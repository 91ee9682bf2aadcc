// Cells to choose from.
#pragma once
#include "puzzle/board/board.h"
#include <algorithm>

namespace puzzle {
struct Candidates {
    std::array<Spot, size_t(columns) * rows> list;
    int count = 0;

    void add(Spot at) {
        if (count < int(list.size()))
            list[size_t(count++)] = at;
    }
    template<class Is> void addAll(const Board& board, Is&& is) {
        for (const Spot at : board.spots())
            if (is(board[at]))
                add(at);
    }
    Spot any(Chance& chance) const { return count ? list[size_t(chance.between(0, count - 1))] : Spot{}; }
    Spot takeAny(Chance& chance) { // there is one
        const auto taken = list.begin() + chance.between(0, count - 1);
        const Spot at = *taken;
        std::shift_left(taken, list.begin() + count--, 1);
        return at;
    }
};
}
