#pragma once
#include "framework/scenes/game_ui_stage.h"
#include "maps/game_map_stage.h"

// The backdrop of a puzzle stage: as large as the design, covering the window, and never moved.
class vqGameMapStagePuzzle : public vqGameMapStage {
public:
    void initGameMapStage() override;
};

class vqGameUiStagePuzzle : public vqGameUiStage { // lies above everything else of the stage
public:
    void initGameUiStage() override {}
};
