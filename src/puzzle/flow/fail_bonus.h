#pragma once
#include "canvas/node.h"

namespace puzzle {
// Who lost a stage and owns the buff for it gets some coins before the way back.
void giveFailBonus(canvas::Node& on, int moveLimit, canvas::Task leave);
}
