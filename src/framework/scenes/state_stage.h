// The scenes of a stage: its short start, and the stage itself.
#pragma once
#include "framework/scenes/state.h"

class vqStateStartStage : public framework::State {
public:
    static canvas::Ptr<canvas::Scene> createScene(const std::string& name = "st_start_stage") {
        return framework::makeScene<vqStateStartStage>(name);
    }
    bool init();
};

class vqStateStage : public framework::State {
public:
    static canvas::Ptr<canvas::Scene> createScene(const std::string& name = "st_stage") {
        return framework::makeScene<vqStateStage>(name);
    }
    bool init();
};

// Holds whatever the kind of stage brings: its map, and above the map what plays it.
class vqLayerStage : public canvas::Layer {
public:
    void initStage();
};
