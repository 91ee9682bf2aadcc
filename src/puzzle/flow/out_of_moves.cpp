#include "puzzle/flow/out_of_moves.h"
#include "canvas/motion.h"
#include "engine/measuring.h"
#include "framework/game.h"
#include "framework/stage_requests.h"
#include "net/network.h"
#include "net/px_log.h"
#include "platform/analytics.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/board/board.h"
#include "puzzle/flow/fail_bonus.h"
#include "puzzle/flow/stage_progress_puzzle.h"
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
int64_t coinsLeft() { return vqSave::the().getAsset(vqGameResourceData::Coin); }

void addBoughtMoves() {
    constexpr int moves = 5;
    framework::StageRequests& requests = vqGame::the().stageRequests();
    const int price = priceOfMoves(requests.buyMoveTurnCount);
    const int now = ++requests.buyMoveTurnCount;
    requests.buyMoveTurnCoin += price;
    trackEventLogCoinUse(platform::CoinsForMoves, now, price, coinsLeft());
    trackEventLogByType("spend_virtual_currency", price, 0, "coin", "ACTION_CONTINUE");
    const std::string number = (now < 10 ? "0" : "") + std::to_string(now);
    trackFunnel("buy_count_item03_PuzzleRetry" + number);
    trackEventLog("buy_cost_item03_PuzzleRetry" + number, std::array{std::string("Buy_Cost"), std::to_string(price)});
    vqGame::the().getCurrentStageProgressPuzzle()->addRemainTurn(moves);
}

void doCancelAct(int stage) {
    vqGame& game = vqGame::the();
    player().winningStreakCount = 0;
    vqSave::the().saveGame(false);
    vqNetwork::the().connect(net::Request::StageLog,
                             net::action("fail_stage").set("fail_type", "lack_cancel").set("stage_index", stage));
    vqPXLog::the().report({.code = "Puzzle_Stage_ClearFailClose",
                           .value_str_1 = std::to_string(player().currentStage),
                           .value_int_2 = player().getStageRetryCount(player().currentStage),
                           .value_int_3 = game.stageRequests().buyMoveTurnCount,
                           .value_int_4 = game.stageRequests().buyMoveTurnCoin,
                           .value_int_5 = int(coinsLeft())});
    game.checkAndSetShowRecommendPuzzlePopup(stage);
}

void offerRetry(vqLayerPuzzle& layer, const Task& leave) {
    layer.corner().gauge().setFull(false);
    auto* popup = layer.parent()->add(build<vqGameUiPuzzleStartPopup>(), framework::modalHeight);
    popup->offerAgain(leave);
    popup->initGameUiStage();
    if (g_showRecommendPuzzleItemStage > 0)
        vqWindowShop::make(layer.parent(), framework::modalHeight + 1, vqWindowShop::Recommend);
}

void giveUp(vqLayerPuzzle& layer, Task leave) {
    checkMemory("vqLayerPuzzle::update() vqGame::getSingletonPtr()->quitPuzzle");
    layer.board().isOver = true;
    doCancelAct(layer.board().stage.index);
    Node* shade = layer.add(build<ColorLayer>(Rgb{0, 0, 0}, uint8_t(0)), height::Shade);
    shade->start(inOrder({fadeTo(128, 0.7f), call([&layer, leave = std::move(leave)] { offerRetry(layer, leave); })}));
}

void comfort(vqLayerPuzzle& layer, const WaysOn& ways) {
    checkMemory("vqLayerPuzzle::update() puz_check.ActionQuitPuzzleTryOnce");
    layer.board().isOver = true;
    ways.keepStreak();
    giveFailBonus(layer, layer.board().progress.moveLimit, ways.leaveWithBonus);
}

void openOffer(vqLayerPuzzle& layer, int streak, const WaysOn& ways) {
    const vqBuffManager& buffs = vqBuffManager::the();
    const bool isHotTime = buffs.isExistBuff(BUFF_STAGE_FAIL_COIN); // what he is told now holds for his answer
    const auto answered = [=, &layer](bool hasBought) {
        if (hasBought) {
            addBoughtMoves();
            ways.playOn();
        } else
            isHotTime ? comfort(layer, ways) : giveUp(layer, ways.leave);
    };
    openWindow<vqWindowLackMoveTurn>(layer.parent(), buffs.isExistBuff(BUFF_BUY_TURN_SALE), isHotTime ? 0 : streak,
                                     answered);
}
}

int priceOfMoves(int boughtBefore) {
    constexpr int dearest = 9900, dearestAfter = 8;
    const int n = std::min(boughtBefore, dearestAfter);
    return std::min(100 * (3 * n + (n + 1) * (n + 1)) + 900, dearest);
}

void offerMoves(vqLayerPuzzle& layer, int streak, WaysOn ways) {
    constexpr float untilItIsFelt = 0.5f; // first one sees the last block lie, and the colleague's face
    layer.after(untilItIsFelt, [=, &layer, ways = std::move(ways)] { openOffer(layer, streak, ways); });
}
}
