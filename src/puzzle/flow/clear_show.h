#pragma once
#include "canvas/node.h"

namespace puzzle {
// The banner over a cleared stage.
class ClearShow {
public:
    void open(canvas::Node& on);
    bool update(float dt); // true once, when it is over

private:
    float m_left = 0;
};
}
