#include "puzzle/flow/out_of_moves.h"
#include "framework/game.h"
#include "framework/popup_window_manager.h"
#include "framework/stage_requests.h"
#include "gamedata/string_table.h"
#include "puzzle/flow/stage_progress_puzzle.h"
#include "puzzle/flow/verdict.h"
#include "puzzle/view/layer_puzzle.h"

namespace puzzle {
void OutOfMoves::open(vqLayerPuzzle& layer, std::function<void()> leave) {
    const vqStringManager& texts = vqStringManager::the();
    vqPopupWindowManager::the().addPopupWindow({.parent = layer.parent(),
                                                .message = texts.getString("msg_17"),
                                                .title = texts.getString("msg_78"),
                                                .answer = {&layer, [leave](int) { leave(); }}});
}

void OutOfMoves::update(Verdict& verdict) {
    framework::StageRequests& requests = vqGame::the().stageRequests();
    if (!std::exchange(requests.moveTurnBought, false))
        return;
    const int before = requests.buyMoveTurnCount++;
    const int now = requests.buyMoveTurnCount;
    requests.buyMoveTurnCoin += std::min((3 * before + now * now) * 100 + 900, 9900);
    vqGame::the().getCurrentStageProgressPuzzle()->addRemainTurn(5);
    verdict.reopen();
}
}
