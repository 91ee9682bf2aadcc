// New pieces slide in at the generators, and pieces come out of portals.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
constexpr int slideSpeed = 896;

bool needsOffWork(const Board& board) {
    const Progress& progress = board.progress;
    if (!board.turn.canFeedOffWork || !progress.isShown(Goal::OffWork))
        return false;
    const int there = inPlay(board, Block::OffWork);
    return there < board.offWorkAtStart && there < progress.missing(Goal::OffWork);
}

Block choose(Board& board) {
    Progress& progress = board.progress;
    if (needsOffWork(board)) {
        progress.offWorkToFeed = std::max(0, progress.offWorkToFeed - 1);
        return Block::OffWork;
    }
    if (progress.garbageToFeed > 0 && inPlay(board, Block::Garbage) < board.garbageAtStart) {
        --progress.garbageToFeed;
        return Block::Garbage;
    }
    const int bias = board.stage.hasCatBonus ? 20 : 0;
    if (board.chance.between(0, 99) < bias)
        return Block::Cup;
    return colourBlocks[size_t(board.chance.between(0, board.stage.colours - 1))];
}

void generate(Board& board, Spot at) {
    Newcomer* free = nullptr;
    for (Newcomer& one : board.newcomers) {
        if (one.isActive && one.to == at)
            return;
        if (!one.isActive && !free)
            free = &one;
    }
    if (!free) // tried again: the cell stays empty
        return;
    const Block block = choose(board);
    *free = {true, {.block = block, .id = ++board.lastId}, at, opposite(board[at].flow.fedFrom()), 0, 0};
}

void pullThrough(Board& board, Spot exit) {
    Cell& cell = board[exit];
    Cell& entrance = board[cell.partner];
    if (entrance.state != State::AtRest || !entrance.isMovable() || entrance.runsInCircles() ||
        (cell.comesFrom && cell.comesFrom != cell.partner))
        return;
    board.turn.isFalling = true;
    entrance.state = State::Moving;
    entrance.goesTo = exit;
    cell.comesFrom = cell.partner;
    cell.entries = entryOf(cell.partner, exit);
}
}

int inPlay(const Board& board, Block block) {
    int count = 0;
    for (const Spot at : board.spots())
        count += board[at].block == block || (isDocuments(board[at].block) && board[at].kept == block);
    for (const Newcomer& one : board.newcomers)
        count += one.isActive && one.piece.block == block;
    return count;
}

void refill(Board& board) {
    for (const Spot at : board.spots()) {
        const Cell& cell = board[at];
        const bool isFree = cell.isEmpty() || cell.state == State::Moving;
        if (cell.isGenerator && isFree) {
            board.turn.isFalling = true;
            generate(board, at);
        }
        if (cell.portal == Portal::Exit && isFree)
            pullThrough(board, at);
    }
}

void moveNewcomers(Board& board) {
    for (Newcomer& one : board.newcomers) {
        if (!one.isActive)
            continue;
        ++one.age;
        one.progress = std::min(one.progress + slideSpeed, cellLength);
        Cell& cell = board[one.to];
        if (one.progress < cellLength || !cell.isEmpty() || cell.state != State::AtRest)
            continue;
        static_cast<Piece&>(cell) = one.piece;
        one.isActive = false;
        if (!startFall(board, one.to))
            land(board, one.to);
    }
}
}
