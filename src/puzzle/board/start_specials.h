// Specials that lie on the board before the first move, because the player brought them along.
#pragma once
#include "puzzle/board/board.h"
#include <string_view>

namespace puzzle {
enum Ability { MoreClearPoints = 'E' - 'A', FirstSkillBoost, HelperStays = 'K' - 'A' }; // places in Abilities
using Abilities = std::array<int, 11>;           // of an outfit, by the letters A to K
Abilities readAbilities(std::string_view pairs); // "A3C1K9": a letter and a digit each

struct StartSpecials {
    bool hiscoring = false;    // a rocket and a shooting star
    bool isStronger = false;   // and a third of either kind
    bool hasOneRocket = false; // a hot time's gift
    Abilities outfit{};        // A: rockets, B: popcorns, C: shooting stars, D: mirror balls
};
void placeStartSpecials(Board& board, const StartSpecials& specials);
}
