// The firework of a cleared stage: each move left turns a block into a special, then all specials fire and pay a coin.
#pragma once
#include "puzzle/board/candidates.h"

namespace puzzle {
class ClearBonus {
public:
    void mark(Board& board); // chooses the blocks

    // One step each, beside the board's own. True: nothing of the kind is left to do.
    bool turn(Board& board);
    bool fire(Board& board, Candidates& paying); // adds the cells that pay in this step

    int paid() const { return m_paid; }
    int coins(const Board& board) const { return std::max(m_paid, board.progress.movesLeft); } // if it ended now

private:
    struct Due {
        Time turnsIn = 0, firesIn = 0; // 0: it does not
    };
    Due& due(Spot at) { return m_due[size_t(at.x)][size_t(at.y)]; }
    void turnBlock(Board& board, Spot at);

    std::array<std::array<Due, rows>, columns> m_due{};
    int m_paid = 0;
};
}
