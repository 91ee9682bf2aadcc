// Locks over a piece, paper bundles under it, and who is buried below them.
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
    cell.isLockHit = cell.isLocked() && cell.state == State::Breaking;
    if (!cell.isLocked())
        return false;
    --cell.lockLevel;
    board.events.tell(Event::LockHit, cell.lockLevel, at);
    if (!cell.isLocked())
        count(board, QUEST_COUNT_LOCK_REMOVED);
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
            count(board, QUEST_COUNT_COVER_CLEARED);
            chargeByBundle(board, at);
        }
        hearHit(board, Sound::BundleHit);
    }
    if (cell.hasCoffee && cell.block != Block::CoffeeCup)
        cleanCoffee(board, at);
}

bool isBuriedUnder(const Board& board, Spot at) {
    return board[at].bundleLevel > 0 &&
           std::any_of(board.buried.begin(), board.buried.end(), [=](const Buried& one) { return isBelow(one, at); });
}

void freeBuried(Board& board) {
    for (Buried& one : board.buried) {
        const auto covers = [&](Spot at) { return board[at].bundleLevel > 0 && isBelow(one, at); };
        if (!one.at || std::ranges::any_of(board.spots(), covers))
            continue;
        releaseFlight(board, one.isLarge() ? Flight::LargeBuried : Flight::SmallBuried, one.at);
        one = {};
    }
}
}
