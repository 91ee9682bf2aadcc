#pragma once
#include "framework/stage_progress.h"

// The rules of a puzzle stage. It ends when somebody says so.
class vqStageProgressPuzzle : public vqStageProgress {
protected:
    void stageClearAction() override {}
    void stageFailAction() override {}
    void endStageAction() override;
    void doEndTimeStop() override {}
};
