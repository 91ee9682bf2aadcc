#pragma once
#include "canvas/node.h"

namespace puzzle {
// Points of a challenge, shown for a moment where they were won. Large ones swell and rise.
class ScoreLabels : public canvas::Node {
public:
    void show(canvas::Vec2 at, int points); // nothing when 40 are on the screen already
};
}
