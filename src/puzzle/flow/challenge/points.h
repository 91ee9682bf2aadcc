// What a stage of a challenge brings beyond the points of its board.
#pragma once
#include "prelude.h"

namespace puzzle {
enum class Combo : int8_t;

// The further the stage, the more. `last` is the game's last stage.
int pointsForCombo(int stage, int last, Combo combo);
// The difficulty is 0 normal, 1 hard, 2 very hard. A boosted outfit of letter E adds a fifth.
int pointsForClear(int stage, int last, int score, int difficulty, bool isBoosted = false);
}
