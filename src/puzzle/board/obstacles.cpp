// What stands in the way on some stages.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
void hearHit(Board& board, Sound sound) {
    if (board.hitGap)
        return;
    board.events.hear(sound);
    if (board.ball.combo == Combo::Balls || sound == Sound::BundleHit)
        board.hitGap = seconds(0.15);
}

bool isBelow(const Buried& one, Spot at) {
    return one.at && at.x >= one.at.x && at.x < one.at.x + one.width && at.y >= one.at.y &&
           at.y < one.at.y + one.height;
}
}

bool hitLock(Board& board, Spot at) {
    Cell& cell = board[at];
    cell.isLockHit = cell.isLocked();
    if (!cell.isLocked())
        return false;
    --cell.lockLevel;
    board.events.tell(Event::LockHit, cell.lockLevel, at);
    if (!cell.isLocked())
        count(board, 73);
    hearHit(board, Sound::LockHit);
    return true;
}

void hitFloor(Board& board, Spot at) {
    Cell& cell = board[at];
    if (!cell.isPresent || cell.isLocked())
        return;
    if (cell.bundleLevel > 0) {
        board.events.tell(Event::BundleHit, cell.bundleLevel, at);
        if (--cell.bundleLevel == 0) {
            cell.isBundleGone = true;
            count(board, 11);
            chargeByBundle(board, at);
        }
        hearHit(board, Sound::BundleHit);
    }
    if (cell.hasCoffee && cell.block != Block::CoffeeCup) {
        cell.hasCoffee = false;
        board.canCoffeeSpread = false;
        score(board, Goal::Coffee, 75);
        board.events.tell(Event::CoffeeCleaned, 0, at);
    }
}

bool isBuriedUnder(const Board& board, Spot at) {
    return board[at].bundleLevel > 0 &&
           std::any_of(board.buried.begin(), board.buried.end(), [=](const Buried& one) { return isBelow(one, at); });
}

void freeBuried(Board& board) {
    for (Buried& one : board.buried) {
        const bool isCovered = std::any_of(board.spots().begin(), board.spots().end(),
                                           [&](Spot at) { return board[at].bundleLevel > 0 && isBelow(one, at); });
        if (!one.at || isCovered)
            continue;
        releaseFlight(board, one.isLarge() ? Flight::LargeBuried : Flight::SmallBuried, one.at);
        one = {};
    }
}

bool canApprovalGo(const Board& board, Spot at) {
    const Cell& ahead = board[next(at, board[at].guideSide)];
    return !ahead.isPresent || !(isDocuments(ahead.block) || ahead.block == Block::CoffeeCup || ahead.isLocked());
}

void openCatBox(Board& board, Spot at) {
    if (board[at].hasCat)
        board[at].clear(); // the cat does not move yet
}

void moveObjects(Board&) {}

Frame throwGarbage(Board& board) { // nothing comes out of the cans yet
    board.isThrowPending = false;
    return Frame::GoesOn;
}
}
