// A trash can gets angry at the first hit. After the second it throws a piece of garbage for each.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
constexpr int mostPieces = 5;

// True while it is at it.
bool attack(Board& board, Spot at) {
    Cell& can = board[at];
    if (!can.attackAge) {
        board.events.hear(Sound::CanAttacks);
        board.events.tell(Event::CanAttacks, 0, at);
    }
    can.attackAge = int16_t(can.attackAge + oneStep);
    if (can.attackAge == paperThrowTime) {
        board.turn.isPaperThrown = true;
        board.events.tell(Event::CanThrows, 0, at);
    }
    if (can.attackAge < waits.canAttacks.time())
        return true;
    for (int i = 0; i < std::min(int(can.trashHits), mostPieces); ++i)
        launch(board, at, FlyingPiece::Garbage);
    can.trashHits = 0;
    can.attackAge = 0;
    return false;
}
}

void wearTrashCan(Board& board, Spot at) {
    Cell& can = board[at];
    can.trashHits = int8_t(std::min(can.trashHits + 1, mostHits));
    board.events.tell(Event::TrashCanHit, can.trashHits, at);
    board.events.hear(Sound::CanHit);
    if (can.trashHits > 1)
        board.turn.isThrowDue = true;
}

Frame throwGarbage(Board& board) {
    if (!board.turn.isThrowDue || !board.arePiecesStill())
        return Frame::GoesOn;
    bool isAttacking = false;
    for (const Spot at : board.spots())
        if (board[at].block == Block::TrashCan && board[at].trashHits > 1)
            isAttacking |= attack(board, at);
    if (isAttacking || board.isAnythingFlying())
        return Frame::GoesOn;
    board.turn.isThrowDue = board.turn.isPaperThrown = false;
    clearHint(board);
    return Frame::GoesOn;
}

void creditGarbage(Board& board) {
    const Progress& progress = board.progress;
    if (progress.isShown(Goal::Garbage) && !progress.garbageToFeed && !board.count(Block::TrashCan) &&
        inPlay(board, Block::Garbage) < progress.missing(Goal::Garbage))
        score(board, Goal::Garbage, QUEST_COUNT_GARBAGE);
}
}
