#pragma once
#include "canvas/node.h"

// What each band of ranks earns, as the server has told it. While it is shown, a touch does nothing but hide it.
class vqLayerChallengeReward : public canvas::Node {
public:
    void initLayer(); // around its own place
};
