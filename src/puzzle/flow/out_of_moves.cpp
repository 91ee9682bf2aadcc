#include "puzzle/flow/out_of_moves.h"
#include "canvas/motion.h"
#include "engine/measuring.h"
#include "framework/game.h"
#include "framework/stage_requests.h"
#include "platform/analytics.h"
#include "progress/buffs.h"
#include "progress/save.h"
#include "puzzle/board/board.h"
#include "puzzle/flow/fail_bonus.h"
#include "puzzle/flow/stage_progress_puzzle.h"
#include "puzzle/flow/verdict.h"
#include "puzzle/screens/window_lack_move_turn.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "puzzle/view/heights.h"
#include "puzzle/view/layer_puzzle.h"
#include "puzzle/view/skills/skill_corner.h"
#include "puzzle/view/skills/skill_gauge.h"
#include "shop/store/window_shop.h"

using namespace canvas;

namespace puzzle {
namespace {
void addBoughtMoves(framework::StageRequests& requests) {
    constexpr int moves = 5;
    const int price = priceOfMoves(requests.buyMoveTurnCount);
    const int now = ++requests.buyMoveTurnCount;
    requests.buyMoveTurnCoin += price;
    trackEventLogCoinUse(platform::CoinsForMoves, now, price, vqSave::the().getAsset(vqGameResourceData::Coin));
    trackEventLogByType("spend_virtual_currency", price, 0, "coin", "ACTION_CONTINUE");
    const std::string number = (now < 10 ? "0" : "") + std::to_string(now);
    trackFunnel("buy_count_item03_PuzzleRetry" + number);
    trackEventLog("buy_cost_item03_PuzzleRetry" + number, std::array{std::string("Buy_Cost"), std::to_string(price)});
    vqGame::the().getCurrentStageProgressPuzzle()->addRemainTurn(moves);
}

void offerRetry(vqLayerPuzzle& layer) {
    layer.corner().gauge().setFull(false);
    vqGame::the().stageRequests().quitToMap = framework::StageRequests::OffersRetry;
    layer.parent()->add(build<vqGameUiPuzzleStartPopup>(), framework::modalHeight)->initGameUiStage();
    if (g_showRecommendPuzzleItemStage > 0)
        vqWindowShop::make(layer.parent(), framework::modalHeight + 1, vqWindowShop::Recommend);
}
}

int priceOfMoves(int boughtBefore) {
    constexpr int dearest = 9900, dearestAfter = 8;
    const int n = std::min(boughtBefore, dearestAfter);
    return std::min(100 * (3 * n + (n + 1) * (n + 1)) + 900, dearest);
}

void OutOfMoves::open(vqLayerPuzzle& layer) {
    constexpr float untilItIsFelt = 0.5f; // first one sees the last block lie, and the colleague's face
    layer.after(untilItIsFelt, [&layer] {
        openWindow<vqWindowLackMoveTurn>(layer.parent(), vqBuffManager::the().isExistBuff(BUFF_BUY_TURN_SALE));
    });
}

void OutOfMoves::update(vqLayerPuzzle& layer, Verdict& verdict, const std::function<void()>& leave) {
    framework::StageRequests& requests = vqGame::the().stageRequests();
    if (requests.quitPuzzle && !std::exchange(m_isGivenUp, true)) {
        checkMemory("vqLayerPuzzle::update() vqGame::getSingletonPtr()->quitPuzzle");
        layer.board().isOver = true;
        Node* shade = layer.add(build<ColorLayer>(Rgb{0, 0, 0}, uint8_t(0)), height::Shade);
        shade->start(inOrder({fadeTo(128, 0.7f), call([&layer] { offerRetry(layer); })}));
    }
    if (requests.stageFailCoinRequest && !std::exchange(m_isBonusSettled, true)) {
        checkMemory("vqLayerPuzzle::update() puz_check.ActionQuitPuzzleTryOnce");
        if (vqBuffManager::the().isExistBuff(BUFF_STAGE_FAIL_COIN))
            giveFailBonus(layer, vqGame::the().getCurrentStageProgressPuzzle()->getLimitTurn(), leave);
    }
    if (!std::exchange(requests.moveTurnBought, false))
        return;
    addBoughtMoves(requests);
    verdict.reopen();
}
}
