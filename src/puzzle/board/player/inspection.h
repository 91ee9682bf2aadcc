// A settled board, looked at closely.
#pragma once
#include "puzzle/board/board.h"

namespace puzzle {
std::string findFault(const Board& board); // empty: nothing is wrong
std::string stateOf(const Board& board);   // all that toText() does not show

// Who changes a cell by another way than the rules so far is told that it may not be one that was set off.
class SafetyWatch {
public:
    std::string look(const Board& board); // after each step; empty: all that waits is as it was
private:
    struct One {
        Spot at;
        uint16_t id;
        Combo combo;
    };
    std::vector<One> m_waiting;
};

int spareCoffee(const Board& board); // what can still be cleaned beyond the goal
}
