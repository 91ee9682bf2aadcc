// The ice skill freezes blocks. After two spent moves each bursts, and takes its four neighbours along.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
constexpr int movesUntilBurst = 2;

void freezeBlocks(Board& board) {
    constexpr int usual = 10, boosted = 12;
    const int most = board.stage.isBoosted(Character::Ice) ? boosted : usual;
    Candidates found;
    found.addAll(board, [](const Cell& cell) { return isColour(cell.block) && !cell.isLocked() && !cell.ice; });
    for (int taken = 0; taken < most && taken < found.count;) { // so half of them stay as they are
        const Spot at = found.takeAny(board.chance);
        if (++taken == boosted) {
            enchant(board, at, Block::ShootingStar);
            continue;
        }
        board[at].ice = movesUntilBurst;
        board.events.tell(Event::Freezes, 0, at);
        board.events.hear(Sound::Freezes);
    }
}
}

Frame runIceSkill(Board& board) {
    if (board.skill.phase != Skill::Ice)
        return Frame::GoesOn;
    if ((board.skill.age += oneStep) >= iceTime) {
        board.skill = {};
        count(board, QUEST_COUNT_SKILL_OR_CROSS_BLAST);
        count(board, QUEST_COUNT_SKILL_FREEZE);
        freezeBlocks(board);
    }
    return Frame::Ends;
}

Frame meltIce(Board& board) {
    if (!board.turn.isIceDue || !board.arePiecesStill() || board.turn.isThrowDue || board.isAnythingFlying())
        return Frame::GoesOn;
    board.turn.isIceDue = false;
    for (const Spot at : board.spots())
        if (board[at].ice > 1)
            --board[at].ice;
        else if (board[at].ice) {
            blastNeighbours(board, at);
            board.events.tell(Event::IceBursts, 0, at);
            startBreakPhase(board);
        }
    return Frame::GoesOn;
}
}
