// A settled board, looked at closely.
#pragma once
#include "puzzle/board/board.h"

namespace puzzle {
std::string findFault(const Board& board); // empty: nothing is wrong
std::string stateOf(const Board& board);   // all that toText() does not show
int spareCoffee(const Board& board);       // what can still be cleaned beyond the goal
}
