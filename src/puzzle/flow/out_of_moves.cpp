#include "puzzle/flow/out_of_moves.h"
#include "canvas/motion.h"
#include "framework/game.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/stage_requests.h"
#include "gamedata/string_table.h"
#include "platform/analytics.h"
#include "progress/buffs.h"
#include "progress/save.h"
#include "puzzle/flow/fail_bonus.h"
#include "puzzle/flow/stage_progress_puzzle.h"
#include "puzzle/flow/verdict.h"
#include "puzzle/screens/game_ui_puzzle_start_popup.h"
#include "puzzle/view/layer_puzzle.h"

using namespace canvas;

namespace puzzle {
void OutOfMoves::open(vqLayerPuzzle& layer, std::function<void()> leave) {
    const vqStringManager& texts = vqStringManager::the();
    vqPopupWindowManager::the().addPopupWindow({.parent = layer.parent(),
                                                .message = texts.getString("msg_17"),
                                                .title = texts.getString("msg_78"),
                                                .answer = {&layer, [leave](int) { leave(); }}});
}

void OutOfMoves::update(vqLayerPuzzle& layer, Verdict& verdict, const std::function<void()>& leave) {
    framework::StageRequests& requests = vqGame::the().stageRequests();
    if (requests.quitPuzzle && !m_isGivenUp) {
        m_isGivenUp = true;
        Node* shade = layer.add(build<ColorLayer>(Rgb{0, 0, 0}, uint8_t(0)), 498);
        shade->start(inOrder(
            {fadeTo(128, 0.7f), call([&layer] {
                 vqGame::the().stageRequests().quitToMap = 1;
                 layer.parent()->add(build<vqGameUiPuzzleStartPopup>(), framework::modalHeight)->initGameUiStage();
             })}));
    }
    if (requests.stageFailCoinRequest && !std::exchange(m_isBonusSettled, true)) {
        if (vqBuffManager::the().isExistBuff(BUFF_STAGE_FAIL_COIN))
            giveFailBonus(layer, vqGame::the().getCurrentStageProgressPuzzle()->getLimitTurn(), leave);
    }
    if (!std::exchange(requests.moveTurnBought, false))
        return;
    const int before = requests.buyMoveTurnCount++;
    const int now = requests.buyMoveTurnCount;
    const int price = std::min((3 * before + now * now) * 100 + 900, 9900);
    requests.buyMoveTurnCoin += price;
    trackEventLogCoinUse(platform::CoinsForMoves, now, price, vqSave::the().getAsset(vqGameResourceData::Coin));
    trackEventLogByType("spend_virtual_currency", price, 0, "coin", "ACTION_CONTINUE");
    const std::string number = (now < 10 ? "0" : "") + std::to_string(now);
    trackFunnel("buy_count_item03_PuzzleRetry" + number);
    trackEventLog("buy_cost_item03_PuzzleRetry" + number, std::array{std::string("Buy_Cost"), std::to_string(price)});
    vqGame::the().getCurrentStageProgressPuzzle()->addRemainTurn(5);
    verdict.reopen();
}
}
