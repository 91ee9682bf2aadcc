// Plays a battle with the finger: for the script's word `solve`, for tests, and to measure how hard a battle is.
#pragma once
#include "canvas/pilot.h"

namespace devtools {

struct BattleHabits {
    float secondsAMove = 1; // to look, decide and drag
    bool seesHealth = true; // else he sends out whoever is ready, and calls back nobody who tires
    int slipPercent = 0;    // of his moves end on a neighbouring line
    uint32_t seed = 1;      // of his slips
};

// From the battle's first step to its verdict; answers whether it is won. `look` is called before each move.
bool playBattle(canvas::Pilot&, const BattleHabits& = {}, const canvas::Task& look = {});
}
