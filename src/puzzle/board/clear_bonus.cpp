#include "puzzle/board/clear_bonus.h"
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
constexpr Time turnGap = seconds(0.15), firstBlast = seconds(0.15), blastGap = seconds(0.02);

Block drawSpecial(Chance& chance) {
    const Block rocket = anyRocket(chance);
    const int drawn = chance.between(0, 100);
    return drawn < 40 ? Block::Popcorn : drawn < 60 ? Block::ShootingStar : rocket;
}
}

void ClearBonus::mark(Board& board) {
    Candidates colours;
    colours.addAll(board, [](const Cell& cell) { return isColour(cell.block); });
    for (const Spot at : board.spots())
        if (isSpecial(board[at].block) && board[at].block != Block::MirrorBall)
            due(at).firesIn = firstBlast;
    const int count = std::min(colours.count - 1, board.progress.movesLeft); // one block always stays
    for (int i = 1; i <= count; ++i)
        due(colours.takeAny(board.chance)).turnsIn = i * turnGap;
}

void ClearBonus::turnBlock(Board& board, Spot at) {
    board.progress.movesLeft = std::max(0, board.progress.movesLeft - 1); // the player did not use it
    const Piece plain = board[at];
    putSpecial(board, at, drawSpecial(board.chance));
    if (!isSpecial(board[at].block)) { // there are too many
        static_cast<Piece&>(board[at]) = plain;
        return;
    }
    board.events.tell(Event::Enchanted, int(board[at].block), at);
    due(at).firesIn = board.chance.between(1, 100) * blastGap;
}

bool ClearBonus::turn(Board& board) {
    bool isThrough = true;
    for (const Spot at : board.spots())
        if (Time& left = due(at).turnsIn; left && runsOut(left))
            turnBlock(board, at);
        else if (left)
            isThrough = false;
    return isThrough;
}

bool ClearBonus::fire(Board& board, Candidates& paying) {
    bool isThrough = true;
    for (const Spot at : board.spots())
        if (Time& left = due(at).firesIn; left && runsOut(left)) {
            ++m_paid; // also when another blast was here first
            paying.add(at);
            puzzle::fire(board, at, Combo::None);
        } else if (left)
            isThrough = false;
    if (m_paid)
        startBreakPhase(board); // anew in each step: nothing falls until the last has fired
    return isThrough;
}
}
