#pragma once
#include "canvas/node.h"

// The main menu of the town: what the player owns.
class vqGameUiMain : public canvas::Layer {
public:
    void initGameUiMain();
};
