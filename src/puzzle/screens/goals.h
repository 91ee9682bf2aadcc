// What a stage asks for, as the popup before it and the panel beside the board show it.
#pragma once
#include "puzzle/board/stage.h"

struct vqGameDataStagePuzzle;

namespace puzzle {
std::array<int, goalCount> goalsOf(const vqGameDataStagePuzzle& stage); // how many of each it asks for

struct GoalLook {
    const char *name, *icon;
    float size;
};
const GoalLook& lookOf(Goal goal);

const char* nameOfDifficulty(const vqGameDataStagePuzzle& stage); // a text's key; empty for an ordinary stage
}
