// What a player brings into a stage: items chosen before it, and what his outfit can do.
#pragma once
#include "puzzle/board/board.h"
#include <string_view>

namespace puzzle {
using Abilities = std::array<int, 11>;           // by the letters A to K
Abilities readAbilities(std::string_view pairs); // "A3C1K9": a letter and a digit each
void unpack(Stage& stage);                       // into a stage whose index is known
void payForItem(Item::Kind kind);                // one that was used in the stage
}
