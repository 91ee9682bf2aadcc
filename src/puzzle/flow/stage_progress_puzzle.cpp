#include "puzzle/flow/stage_progress_puzzle.h"
#include "canvas/app.h"
#include "framework/game_result.h"

void vqStageProgressPuzzle::endStageAction() {
    canvas::app::scene()->add(canvas::build<vqGameResult>(), 999999999)->initResult(isCleared());
}
