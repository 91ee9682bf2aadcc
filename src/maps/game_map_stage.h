#pragma once
#include "maps/window_map.h"

// Base of the maps under a stage. The newest one is the game's current stage map.
class vqGameMapStage : public vqWindowMap {
public:
    vqGameMapStage();
    ~vqGameMapStage() override;
    virtual void initGameMapStage() = 0;
};
