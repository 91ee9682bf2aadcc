#pragma once
#include "canvas/node.h"

// What lies over the town's map: the way into the next stage.
class vqGameUi : public canvas::Layer {
public:
    void initGameUi();
};
