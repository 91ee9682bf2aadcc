#include "puzzle/board/stage.h"

namespace puzzle {
void Progress::start() {
    movesLeft = moveLimit;
    goalsAsked = int(std::count_if(required.begin() + 1, required.end(), [](int n) { return n > 0; }));
}

Goal Progress::shownGoal(int number) const {
    for (size_t kind = 1; kind < required.size(); ++kind)
        if (required[kind] > 0 && --number == 0)
            return Goal(kind);
    return Goal::None;
}

bool Progress::isClear() const {
    int met = 0;
    for (size_t kind = 1; kind < required.size(); ++kind)
        met += required[kind] > 0 && done[kind] >= required[kind];
    return met >= goalsAsked;
}

float Progress::shareLeft() const {
    float sum = 0;
    for (size_t goal = 0; goal < required.size(); ++goal)
        if (const int asked = required[goal])
            sum += float(std::max(0, missing(Goal(goal)))) / float(asked);
    return sum / float(std::max(1, goalsAsked));
}

void Progress::incRequiredCoffee() {
    int& coffee = required[size_t(Goal::Coffee)];
    coffee += coffee > 0;
}

void Progress::useMove() {
    movesLeft = std::max(0, movesLeft - 1);
    ++movesUsed;
}
}
