#pragma once
#include "canvas/node.h"

// Black that comes or goes over the whole screen. Then `done` is called, and the layer leaves.
class vqLayerScreenFade : public canvas::ColorLayer {
public:
    void initLayer(bool toBlack, float seconds, canvas::Task done = {});
};
