#include "puzzle/flow/challenge/points.h"
#include "gamedata/milestones.h"
#include "puzzle/board/blocks.h"

namespace puzzle {
namespace {
double share(int points, int stage, int last) {
    return last > stages::base ? double(points) * (stage - stages::base) / (last - stages::base) : 0;
}
}

int pointsForCombo(int stage, int last, Combo combo) {
    return int(share(combo == Combo::Balls ? 500 : 250, stage, last) + 50);
}

int pointsForClear(int stage, int last, int score, int difficulty, bool isBoosted) {
    constexpr double factors[] = {1, 2, 2.5};
    const double points = (share(score, stage, last) / 5 + 100) * factors[std::clamp(difficulty, 0, 2)];
    return int(isBoosted ? points + points / 5 : points);
}
}
