/*
 * Decides what the newcomer buys or uses, and does it with his hands. The functions read prices,
 * belongings and the board straight from the game, and leave things alone unless they are useful
 * and, where coins are spent, well affordable. They belong to different moments: the window for
 * hearts, the sheet before a stage, the last moves, the offer of more moves, and the town.
 */
#include "whole_run/spending.h"
#include "framework/boosts.h"
#include "framework/game.h"
#include "framework/stage_requests.h"
#include "gamedata/shop.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/board/rules.h"
#include "puzzle/flow/luggage.h"
#include "puzzle/flow/out_of_moves.h"
#include "puzzle/screens/layer_puzzle_left_ui.h"
#include "puzzle/start/items.h"
#include "puzzle/start/sheet.h"
#include "puzzle/view/board_view.h"
#include "puzzle/view/layer_puzzle.h"
#include "shop/hearts/energy_cells.h"
#include "shop/hearts/hearts_page.h"
#include "support/rent_bubble.h"
#include "whole_run/errands.h"

namespace whole_run {
namespace {
using Assets = vqGameResourceData;
using puzzle::Board, puzzle::Item, puzzle::Spot;

// Shared by the hammer and the extra moves: with 0.08 left he spends something, with 0.12 he does
// not.
constexpr float nearly = 0.1f; // of the goals

// He must hold twice the price: for something that costs 100 he needs 200, so at least 100 remain.
bool canWellAfford(int64_t coins) { return vqSave::the().isCanUseAsset(Assets::Coin, int(2 * coins)); }

// Tries the hammer on every spot of a copy and takes the one that leaves the goals least remote;
// of equals, the first. The real board is not touched. There must be at least one spot, as the
// result is dereferenced unchecked.
Spot bestTarget(const Board& board) {
    constexpr int stepsOfBlow = 180;
    const auto trial = std::make_unique<Board>();
    // min_element may ask about the same spot more than once, so each call begins with a fresh
    // copy of the board. A single Board is reused for all trials.
    const auto afterwards = [&](Spot spot) {
        *trial = board;
        puzzle::make(*trial, {.from = spot, .kind = puzzle::Move::Hammer});
        for (int steps = 0; steps < stepsOfBlow; ++steps) {
            puzzle::step(*trial);
            // Nobody reads the events of a trial, so they are dropped after each step.
            trial->events.count = 0;
        }
        return puzzle::remoteness(*trial);
    };
    return *std::ranges::min_element(board.spots(), {}, afterwards);
}
}

// A video is tried first, as it costs no coins. The price is that of a full set of hearts, and Buy
// is not even tapped when he cannot well afford it.
void findHearts(Hands& he) {
    using shop::HeartsPage;
    he.letItOpen();
    const int64_t price = player().getAssetForPurchaseHeart(g_limits.maxHearts).getValue(Assets::Coin);
    if (he.tryButton(HeartsPage::WatchVideo) || (canWellAfford(price) && he.tryButton(HeartsPage::Buy)))
        return;
    // visit looks at this and begins no further stage.
    he.isOutOfHearts = true;
    he.back();
}

// Buys one item at most, the first in the list that is open, neither chosen nor owned, and well
// affordable. The price is tested for presence before it is dereferenced. It is also false when
// the button cannot be tapped.
bool buyLackingItem(Hands& he) {
    const int stage = player().currentStage;
    for (const prestage::Item& item : prestage::items)
        if (const puzzle::Deal deal{item, false}; player().getStageRetryCount(stage) > 1 && item.isOpenOn(stage) &&
                                                  !item.isChosen() && !item.owned() && deal.price() &&
                                                  canWellAfford(*deal.price()))
            return he.tryButton(item.button(prestage::FirstItem));
    return false;
}

void useHammer(Hands& he) {
    constexpr int lastMoves = 3, stepsOfBlow = 200;
    const Board& board = vqLayerPuzzle::the().board();
    const int slot = puzzle::slotOf(Item::Hammer);
    // All conditions must hold together: three moves left and 0.08 of the goals pass, four moves
    // do not.
    if (board.progress.movesLeft > lastMoves || board.progress.shareLeft() > nearly ||
        vqSave::the().getAsset(slot) < 1 || !vqLayerPuzzleLeftUi::isItemOpen(slot, board.stage.index))
        return;
    // Chosen before the first tap, while the board is as he sees it. The slot is tapped before the
    // spot, and the steps afterwards let the blow play out.
    const Spot target = bestTarget(board);
    he.pilot.tap(vqLayerPuzzleLeftUi::getUIPos(slot));
    he.look("stage-hammer_in_hand");
    he.pilot.tap(vqLayerPuzzle::the().view().places().at(target));
    he.pilot.steps(stepsOfBlow);
}

void buyMoves(Hands& he) {
    constexpr int buy = 100, stepsOfSale = 120;
    // The price depends on how often moves were bought, so it is asked for each time. If he
    // declines, back closes the offer.
    const int price = puzzle::priceOfMoves(vqGame::the().stageRequests().buyMoveTurnCount);
    if (vqLayerPuzzle::the().board().progress.shareLeft() > nearly || !canWellAfford(price))
        return he.back();
    he.pilot.steps(stepsOfSale);
    he.press(buy);
}

void buyCheapestOutfit(Hands& he) {
    auto offers = vqGameDataShopManager::the().getGameDataShopListSkin();
    // This thins out a local copy of the list. What stays is not owned yet, has its required stage
    // cleared, and is well affordable. If nothing stays he taps nothing, for min_element would
    // have no element to give.
    std::erase_if(offers, [](const vqGameDataShop* one) {
        return player().isPurchasedSkin(one->characterIndex, one->skinId) ||
               !player().isClearedStageByStageOrder(one->spawnCondition1) ||
               !canWellAfford(one->priceCoin.getValue(Assets::Coin));
    });
    if (!offers.empty()) {
        const auto* cheapest =
            *std::ranges::min_element(offers, {}, [](auto* one) { return one->priceCoin.getValue(Assets::Coin); });
        buyOutfit(he, cheapest->characterIndex, cheapest->skinId);
    }
}

void useCells(Hands& he) {
    const framework::BoostedOutfit* outfit = shop::boostInReach();
    // No new boost is begun while one is running.
    if (outfit && !shop::runningBoost())
        boostOutfit(he, outfit->character, std::string(outfit->skin));
}

// Needs a loaded town, since the map is used without a check. Buildings without a bubble, or whose
// rent is not ready, are passed over.
void collectRents(Hands& he) {
    const vqGameMap& town = *vqGame::the().getCurrentGameMap();
    for (const vqBuildingRewardData& building : player().getBuildRewardDataList()) {
        if (!town.getWindowBuildingReward(building.buildingId) || !building.isCanGetReward())
            continue;
        tapRentBubble(he.pilot, building.buildingId);
        he.look("town-rents");
        he.pause();
    }
}
}
