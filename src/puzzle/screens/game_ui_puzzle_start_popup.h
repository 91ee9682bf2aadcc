#pragma once
#include "framework/scenes/game_ui_stage.h"

// Comes before a puzzle stage. As long as there is nothing to choose, the stage starts at once.
class vqGameUiPuzzleStartPopup : public vqGameUiStage {
public:
    void setStartByTutorial(bool) {}
    void initGameUiStage() override;
};
