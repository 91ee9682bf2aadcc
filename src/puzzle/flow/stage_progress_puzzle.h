#pragma once
#include "framework/stage_progress.h"
#include "puzzle/board/stage.h"

class vqLayerPuzzle;

// Goals and moves of the running stage, as everybody but the board sees them. The goals are those of puzzle::Goal.
class vqStageProgressPuzzle : public vqStageProgress {
public:
    void initStage() override;
    const puzzle::Stage& stage() const { return m_stage; } // what its board starts with
    void follow(vqLayerPuzzle* layer);                     // from now on its board counts

    int getScore(int goal) const;                                 // spare
    int getRequireScore(int goal) const;                          // spare
    int getHowManyConditions() const { return now().goalsAsked; } // spare
    int getClearCondition(int number) const; // spare; the goal shown as the first, the second …; -1: there are fewer
    int getUsedTurn() const { return now().movesUsed; }   // spare
    int getLimitTurn() const { return now().moveLimit; }  // spare
    int getRemainTurn() const { return now().movesLeft; } // spare
    void addRemainTurn(int moves);
    bool isCanUseTurn() const { return now().movesLeft > 0; } // spare
    bool isClearStage() const { return now().isClear(); }     // spare

protected:
    // A puzzle has its own ways to end; these are the plain ones.
    void stageClearAction() override {}
    void stageFailAction() override {}
    void doEndTimeStop() override {}
    void endStageAction() override;

private:
    const puzzle::Progress& now() const;

    puzzle::Stage m_stage;
    canvas::Weak<vqLayerPuzzle> m_layer;
};
