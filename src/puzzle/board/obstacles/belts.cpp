// Conveyor belts move what lies on them by one cell, once for each spent move.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
bool isBelt(const Cell& cell) { return cell.isPresent && cell.ground == Ground::Belt; }

// The belt cell that hands its load straight on to this one; nowhere: a belt starts here.
Spot feederOf(const Board& board, Spot at) {
    for (const Side side : allSides)
        if (const Spot beside = next(at, side); board[beside].beltTo == at && board[beside].beltSide == opposite(side))
            return beside;
    return {};
}

void shiftLoads(Board& board) {
    std::array<Load, size_t(columns) * rows> loads;
    auto load = loads.begin();
    for (const Spot at : board.spots())
        if (board[at].beltTo)
            *load++ = board[at];
    load = loads.begin();
    for (const Spot at : board.spots())
        if (const Spot to = board[at].beltTo) {
            static_cast<Load&>(board[to]) = *load++;
            stopWobble(board, to);
        }
}
}

// Each cell is fed by exactly one, so no map makes a belt lose a piece: of two that lead into a cell, one ends before
// it.
void linkBelts(Board& board) {
    for (const Spot at : board.spots()) {
        const Spot ahead = next(at, board[at].beltSide);
        if (isBelt(board[at]) && isBelt(board[ahead]) && !feederOf(board, ahead))
            board[at].beltTo = ahead;
    }
    for (const Spot last : board.spots()) {
        if (!isBelt(board[last]))
            continue;
        board.hasBelt = true;
        if (board[last].beltTo)
            continue;
        Spot first = last;
        while (const Spot before = feederOf(board, first))
            first = before;
        board[last].beltTo = first;
    }
}

void startBelts(Board& board) {
    board.turn.isBeltWanted = board.isSkillAtWork() || board.turn.isCatMoving;
    if (board.turn.isBeltWanted)
        return;
    board.turn.isBeltDue = false;
    if (!board.hasBelt)
        return;
    board.turn.beltLeft = objectStepTime;
    board.events.tell(Event::BeltsStart);
    board.events.hear(Sound::BeltsRoll);
}

Frame runBelts(Board& board) {
    if (!board.turn.beltLeft || board.turn.isBreaking || board.turn.isFalling || board.swap.phase != Swap::None ||
        board.turn.isCatMoving || board.turn.isAnySetOff || board.isAnythingFlying() || !runsOut(board.turn.beltLeft))
        return Frame::GoesOn;
    shiftLoads(board);
    board.events.tell(Event::BeltsStop);
    clearHint(board);
    fallOrMatch(board);
    return Frame::GoesOn;
}
}
