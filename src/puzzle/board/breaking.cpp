// Breaking has two stages: here a cell is marked and what it was worth is counted; the break phase removes the piece.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
void mark(Board& board, Spot at) {
    Cell& cell = board[at];
    forgetMove(board, at);
    stopWobble(board, at);
    cell.state = State::Breaking;
}

void countPiece(Board& board, Spot at) {
    Cell& cell = board[at];
    if (isColour(cell.block)) {
        countColour(board, at);
        cell.isMatched = cell.isNewlyBroken = true;
        board.turn.isPassDue = true;
        hitFloor(board, at);
    } else if (cell.block == Block::OffWork) {
        board.turn.canFeedOffWork = false;
        releaseFlight(board, Flight::OffWork, at);
    } else if (cell.block == Block::Garbage && !cell.isLocked())
        countGarbage(board, at);
}
}

void count(Board& board, QuestCount quest) { board.events.tell(Event::Quest, quest); }

void score(Board& board, Goal goal, QuestCount quest) {
    ++board.progress.done[size_t(goal)];
    count(board, quest);
}

void countColour(Board& board, Spot at) {
    const Block colour = board[at].block;
    ++board.progress.done[size_t(Goal::Blocks)];
    if (const QuestCount quest = traitsOf(colour).quest; quest != QUEST_COUNT_NONE)
        count(board, quest);
    chargeByColour(board, at, colour);
}

void countGarbage(Board& board, Spot at) {
    score(board, Goal::Garbage, QUEST_COUNT_GARBAGE);
    givePoints(board, at, 10);
    chargeByGarbage(board, at);
}

void countSweep(Board& board, int cells) {
    constexpr std::array quests = {QUEST_COUNT_BIG_BLAST_10, QUEST_COUNT_BIG_BLAST_15, QUEST_COUNT_BIG_BLAST_20,
                                   QUEST_COUNT_BIG_BLAST_25};
    if (cells >= 10)
        count(board, quests[std::min(size_t(cells / 5 - 2), quests.size() - 1)]);
}

void givePoints(Board& board, Spot at, int points) {
    if (board.stage.isChallenge)
        board.events.tell(Event::Points, points, at);
}

bool breakCell(Board& board, Spot at, Leave leave, Cause cause) {
    Cell& cell = board[at];
    if (cell.state == State::SetOff)
        return false;
    const bool isNew = cell.state != State::Breaking;
    if (isNew) {
        if (!cell.isEmpty()) {
            mark(board, at);
            countPiece(board, at);
        }
        if (cause == Cause::Match && !cell.isLocked())
            for (const Side side : {Side::Left, Side::Right, Side::Up, Side::Down})
                hitObstacle(board, next(at, side), Cause::Match);
    }
    if (cell.block == Block::Approval)
        chargeApproval(board, at);
    if (cell.isLocked()) {
        cell.isLockHit = true;
        leave.aim = Aim::Stay;
    }
    cell.aim = leave.aim;
    cell.gathersAt = leave.to;
    return isNew && !cell.isEmpty();
}

void hitObstacle(Board& board, Spot at, Cause cause) {
    Cell& cell = board[at];
    const Block block = cell.block;
    const auto weakest = cause == Cause::Blast ? Traits::Blasts : Traits::BlastsAndMatches;
    if (!cell.isPresent || cell.isLocked() || traitsOf(block).isHitBy < weakest)
        return;
    if (block == Block::Garbage && cell.state != State::Breaking)
        countGarbage(board, at);
    if (block == Block::Approval)
        chargeApproval(board, at);
    mark(board, at);
    cell.aim = Aim::Stay;
    if (!isDocuments(block)) {
        board.events.tell(Event::Hit, 0, at);
        return;
    }
    board.events.tell(Event::DocumentsHit, traitsOf(block).layers, at);
    givePoints(board, at, documentPoints);
    if (!board.hitGap) {
        board.events.hear(Sound::DocumentsHit);
        if (board.ball.combo == Combo::Balls)
            board.hitGap = seconds(0.15);
    }
}

void wearDocuments(Board& board, Spot at) {
    Cell& cell = board[at];
    if (const int left = traitsOf(cell.block).layers - 1) {
        board.put(at, documentsWith(left));
        return;
    }
    const Block kept = cell.kept;
    cell.kept = Block::None;
    cell.clear();
    if (isSpecial(kept))
        putSpecial(board, at, kept);
    else if (kept != Block::None)
        board.put(at, kept);
    openCatBox(board, at);
    score(board, Goal::Documents, QUEST_COUNT_DOCUMENT_CLEARED);
    chargeByDocuments(board, at);
}

void putSpecial(Board& board, Spot at, Block special) {
    constexpr int most = 60;
    int count = 0;
    for (const Spot other : board.spots())
        count += other != at && isSpecial(board[other].block);
    board.put(at, count < most ? special : colourBlocks[size_t(board.chance.between(0, 2))]);
}
}
