#pragma once
#include "canvas/node.h"

class vqLayerEventTitle : public canvas::Node { // a banner with one line of text; its place is its lower left corner
public:
    void initTitle(const std::string& text);
};
