#pragma once
#include "canvas/node.h"

// Plays a puzzle stage: two buttons, until there is a board.
class vqLayerPuzzle : public canvas::Layer {
public:
    void initPuzzle();
};
