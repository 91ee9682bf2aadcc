// A challenge is one run over many stages: their points add up, and it ends with its moves.
#pragma once

namespace puzzle {
enum class Combo : int8_t;

// The further the stage, the more. `last` is the game's last stage.
int pointsForCombo(int stage, int last, Combo combo);
int pointsForClear(int stage, int last, int score, int difficulty); // 0 normal, 1 hard, 2 very hard
void endChallengeRun();                                             // the next one starts anew
}
