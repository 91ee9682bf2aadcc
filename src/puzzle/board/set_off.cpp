// A mirror ball, the helper who hits and the rush hold the board while they are at work. Set off while blocks fall,
// they begin one after the other, as soon as the board is whole. Until then nothing happens to them: see State::SetOff.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
bool canBegin(const Board& board) {
    return board.ball.phase == Board::Ball::None && board.skill.phase != Skill::Hit && isWhole(board);
}

void begin(Board& board, Spot at) {
    board[at].state = State::Breaking;
    board[at].block == Block::Helper ? startHit(board, at) : startBall(board, at);
}
}

bool isWhole(const Board& board) {
    return !board.turn.isFalling && std::ranges::none_of(board.spots(), [&](Spot at) {
        const Cell& cell = board[at];
        return cell.state == State::Breaking && isColour(cell.block) && !cell.isNewlyBroken && !cell.isLockHit;
    });
}

void setOff(Board& board, Spot at) {
    Cell& cell = board[at];
    cell.state = State::SetOff;
    cell.fuse = {};
    board.turn.isAnySetOff = true;
}

Frame beginWhatWasSetOff(Board& board) {
    if (!board.turn.isAnySetOff || !canBegin(board))
        return Frame::GoesOn;
    const auto isSetOff = [&](Spot at) { return board[at].state == State::SetOff; };
    if (board.skill.phase == Skill::SetOff)
        board.skill.phase = Skill::Rush;
    else if (const auto at = std::ranges::find_if(board.spots(), isSetOff); at != board.spots().end())
        begin(board, *at);
    board.turn.isAnySetOff = std::ranges::any_of(board.spots(), isSetOff);
    return Frame::Ends;
}
}
