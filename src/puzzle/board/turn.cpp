// One step of the board, and what a turn ends with.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
struct Step {
    const char* name;
    Frame (*run)(Board&);
};
// In this order. Steps that only move pictures belong to those who draw the board.
constexpr Step steps[] = {
    {"shuffle notice", waitForShuffle}, // ends the frame
    {"gaps between sounds", countGaps},
    {"hit skill", runHit}, // ends the frame
    {"parachutes", dropParachutes},
    {"running skill", runArmedSkill}, // the rush ends the frame
    {"ice skill", runIceSkill},       // ends the frame
    {"item in use", runItem},         // ends the frame while the buddy's cut-in plays
    {"cat hops", moveCats},
    {"full gauge", triggerSkill},
    {"break phase that waited", startDelayedBreak},
    {"hint", checkHint},
    {"swap", swapPieces},
    {"what was set off", beginWhatWasSetOff}, // ends the frame when it begins
    {"mirror ball", runBall},                 // ends the frame
    {"clock", countTime},
    {"flying pieces", flyPieces},
    {"character flights", flyCharacters},
    {"break phase", breakPieces},
    {"falling", dropPieces},
    {"landing wobble", wobblePieces},
    {"approval documents", runApprovals},
    {"conveyor belts", runBelts},
    {"trash cans", throwGarbage},
    {"ice", meltIce},
    {"end of turn", endTurn}, // ends the frame when belts or documents start
};

template<class List> bool isAnyActive(const List& list) {
    return std::any_of(list.begin(), list.end(), [](const auto& one) { return one.isActive; });
}

// Once for each settled board.
void finishTurn(Board& board) {
    for (const Spot at : board.spots())
        board[at].isBundleGone = false;
    creditApproval(board);
    creditGarbage(board);
    spreadCoffee(board);
    board.events.tell(Event::TurnEnds, board.turn.breakSteps);
    constexpr std::array quests = {QUEST_COUNT_CASCADE_5, QUEST_COUNT_CASCADE_10, QUEST_COUNT_CASCADE_15,
                                   QUEST_COUNT_CASCADE_20};
    if (board.turn.breakSteps >= 5)
        count(board, quests[std::min(size_t(board.turn.breakSteps / 5 - 1), quests.size() - 1)]);
    board.turn.breakSteps = 0;
    board.turn.isHelperLanded = false;
    board.turn.isEndDue = false;
    boardChanged(board);
}
}

void step(Board& board) {
    for (const Step& one : steps)
        if (one.run(board) == Frame::Ends)
            return;
}

bool Board::arePiecesStill() const {
    return !turn.isBreaking && !turn.isFalling && swap.phase == Swap::None && !turn.beltLeft && !turn.approvalLeft;
}

bool Board::isAnythingFlying() const { return isAnyActive(flying) || isAnyActive(flights); }

bool Board::isFlying(Flight::Kind kind) const {
    return std::ranges::any_of(flights, [=](const Flight& one) { return one.isActive && one.kind == kind; });
}

bool Board::isAtRest() const {
    return arePiecesStill() && !turn.isAnySetOff && !turn.isThrowDue && !turn.isCatMoving && ball.phase == Ball::None &&
           shuffleIn <= 0 && !turn.delayedBreakSteps && !isSkillAtWork() && !item.target && !isAnythingFlying();
}

bool Board::isCalm() const {
    return !turn.hasChanged && !turn.isBeltDue && !turn.isIceDue && !isGaugeDue() && isAtRest() &&
           !hasChargedApproval(*this);
}

Frame countGaps(Board& board) {
    for (Time* gap : {&board.landGap, &board.moveGap, &board.hitGap})
        *gap = std::max(0, *gap - oneStep);
    return Frame::GoesOn;
}

Frame countTime(Board& board) {
    board.clock += oneStep;
    return Frame::GoesOn;
}

Frame startDelayedBreak(Board& board) {
    if (!board.turn.delayedBreakSteps)
        return Frame::GoesOn;
    const int left = std::exchange(board.turn.delayedBreakSteps, 0);
    if (!board.isAtRest())
        board.turn.delayedBreakSteps = left;
    else if (left > 1)
        board.turn.delayedBreakSteps = left - 1;
    else
        keepBreaking(board); // no round of the move: at most turf grows in it
    return Frame::GoesOn;
}

Frame endTurn(Board& board) {
    if (!board.isAtRest())
        return Frame::GoesOn;
    if (board.turn.isBeltDue) {
        startBelts(board);
        return Frame::Ends;
    }
    startApprovals(board);
    if (board.turn.approvalLeft)
        return Frame::Ends;
    Hint& hint = board.hint;
    const bool canHint = !hint.at && board.lesson.phase == Lesson::None && !board.isOver;
    if (canHint && board.turn.isEndDue)
        finishTurn(board);
    if (std::exchange(board.turn.hasChanged, false)) { // what fell last may have opened another way
        for (const Spot at : board.spots())
            board[at].isTargeted = false;
        findRoutes(board);
        startFalls(board);
    } else if (canHint && board.stage.hasHints && board.progress.movesLeft > 0 && (hint.in -= oneStep) <= 0)
        showHint(board);
    if (board.lesson.phase == Lesson::Done) {
        board.lesson.phase = Lesson::Waits;
        board.events.tell(Event::LessonDone);
    }
    return Frame::GoesOn;
}
}
