#include "puzzle/flow/stage_progress_puzzle.h"
#include "canvas/app.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/heights.h"
#include "framework/scenes/game_result.h"
#include "framework/stage_requests.h"
#include "gamedata/stages.h"
#include "puzzle/board/board.h"
#include "puzzle/flow/luggage.h"
#include "puzzle/screens/goals.h"
#include "puzzle/view/layer_puzzle.h"

using namespace puzzle;

void vqStageProgressPuzzle::initStage() {
    vqStageProgress::initStage();
    vqGame& game = vqGame::the();
    m_stage.index = game.getCurrentStageIndex();
    m_stage.isChallenge = game.challenge().run.isOn();
    m_stage.hasCatBonus = game.stageRequests().catBonus;
    unpack(m_stage);
    const vqGameDataStagePuzzle* row = game.getCurrentStageDataPuzzle();
    if (!row)
        return;
    m_stage.colours = std::min(int(row->blocks.size()), 5);
    Progress& progress = m_stage.progress;
    progress.required = goalsOf(*row);
    progress.offWorkToFeed = row->regenOffwork;
    progress.garbageToFeed = row->regenGarbage;
    progress.moveLimit = row->moveLimit;
    progress.start();
    if (m_stage.isChallenge)
        progress.movesLeft = game.challenge().run.movesLeft();
}

void vqStageProgressPuzzle::follow(vqLayerPuzzle* layer) { m_layer = layer; }

const Progress& vqStageProgressPuzzle::now() const { return m_layer ? m_layer->board().progress : m_stage.progress; }

int vqStageProgressPuzzle::getScore(int goal) const {
    return goal > 0 && goal < goalCount ? now().done[size_t(goal)] : 0;
}

int vqStageProgressPuzzle::getRequireScore(int goal) const {
    return goal > 0 && goal < goalCount ? now().required[size_t(goal)] : 0;
}

int vqStageProgressPuzzle::getClearCondition(int number) const {
    const Goal goal = now().shownGoal(number);
    return goal == Goal::None ? -1 : int(goal);
}

void vqStageProgressPuzzle::addRemainTurn(int moves) {
    (m_layer ? m_layer->board().progress : m_stage.progress).movesLeft += moves;
}

void vqStageProgressPuzzle::endStageAction() {
    canvas::app::scene()->add(canvas::build<vqGameResult>(), framework::coverHeight)->initResult(isCleared());
}
