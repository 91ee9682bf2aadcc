#pragma once
#include "canvas/ref.h"

class vqSpineSprite;
namespace canvas {
class Node;
}

namespace puzzle {
// The player's character stands beside the board and falls asleep when nobody plays.
class Companion {
public:
    explicit Companion(canvas::Node& on);
    void rest(float dt); // the board rests
    void wake();
    void cheer(); // in the middle of the screen

private:
    canvas::Weak<vqSpineSprite> m_figure;
    float m_idle = 0;
};
}
