// A challenge is one run over many stages: their points add up, and it ends with its moves.
#pragma once

namespace framework {
struct Challenge;
}

namespace puzzle {
enum class Combo : int8_t;

// The further the stage, the more. `last` is the game's last stage.
int pointsForCombo(int stage, int last, Combo combo);
// The difficulty is 0 normal, 1 hard, 2 very hard. A boosted outfit of letter E adds a fifth.
int pointsForClear(int stage, int last, int score, int difficulty, bool isBoosted = false);

void saveRun(const framework::Challenge& run); // one without moves is forgotten
void saveRunAfterWin();                        // it goes on with a new stage, also after a restart
void endChallengeRun();                        // with its last move; the next one starts anew
void forgetSavedRun();
}
