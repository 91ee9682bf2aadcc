// Where a flying piece goes: to what the stage still asks for, or to anything that it can hit.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
constexpr Spot lessonsHelper{6, 5}; // in the middle of what the cover leaves open

bool isFree(const Cell& cell) {
    return cell.state != State::Breaking && cell.state != State::SetOff && !cell.isTargeted;
}
bool isResting(const Cell& cell) { return isFree(cell) && !cell.goesTo && !cell.comesFrom; }

bool isTurfWanted(const Cell& cell) {
    return isFree(cell) && cell.ground != Ground::Belt && !cell.hasTurf &&
           (isColour(cell.block) || cell.block == Block::Garbage || (cell.isEmpty() && !cell.bundleLevel));
}

// A colleague goes home when the way is free: clear the block in front of him.
void findWayHome(const Board& board, Spot at, Candidates& found) {
    const Cell& cell = board[at];
    if (cell.state == State::Breaking)
        return;
    Spot from = cell.portal == Portal::Entrance ? cell.partner : at;
    Spot ahead = next(from, board[from].flow.leaves());
    const Cell& first = board[ahead];
    if (first.isPresent && !first.isTargeted && first.block != Block::MirrorBall && first.block != Block::OffWork &&
        first.state == State::AtRest) {
        found.add(ahead);
        return;
    }
    for (int i = 0; i < 2 && ahead.isOnBoard(); ++i) {
        ahead = next(ahead, board[ahead].flow.leaves());
        const Cell& one = board[ahead];
        if (one.isPresent && !one.isTargeted && isColour(one.block) && (i == 1 || one.state == State::AtRest)) {
            found.add(ahead);
            return;
        }
    }
}

void findApproval(const Board& board, Spot at, Candidates& found) {
    const Cell& cell = board[at];
    if (cell.state == State::Breaking)
        return;
    const Spot target = canApprovalGo(board, at) ? at : next(at, cell.guideSide);
    if (board[target].isPresent && !board[target].isTargeted)
        found.add(target);
}

void find(const Board& board, Goal goal, Candidates& found) {
    for (const Spot at : board.spots()) {
        const Cell& cell = board[at];
        const Block block = cell.block;
        bool isFound = false;
        switch (goal) {
        case Goal::None: break;
        case Goal::Blocks: isFound = isColour(block) && isResting(cell); break;
        case Goal::Garbage: isFound = block == Block::Garbage && isResting(cell); break;
        case Goal::Documents: isFound = isDocuments(block) && isFree(cell); break;
        case Goal::OffWork:
            if (block == Block::OffWork)
                findWayHome(board, at, found);
            break;
        case Goal::Approvals:
            if (block == Block::Approval)
                findApproval(board, at, found);
            break;
        case Goal::Buried: isFound = !cell.isEmpty() && isResting(cell) && isBuriedUnder(board, at); break;
        case Goal::Turf: isFound = board.hasTurf && isTurfWanted(cell); break;
        case Goal::Cats: isFound = cell.cat.hops > 0 && isFree(cell); break;
        case Goal::Coffee:
            isFound = isFree(cell) && (block == Block::CoffeeCup || (cell.hasCoffee && !cell.isEmpty()));
            break;
        }
        if (isFound)
            found.add(at);
    }
}

void findShown(const Board& board, int number, bool carriesTurf, Candidates& found) {
    const Goal goal = board.progress.shownGoal(number);
    const bool isMet = goal == Goal::Garbage && board.progress.missing(goal) <= 0;
    if (!isMet && (goal != Goal::Turf || carriesTurf))
        find(board, goal, found);
}

// In this order, until something is found.
void findByGoals(const Board& board, bool carriesTurf, Candidates& found) {
    for (int number = 1; number <= 2 && !found.count; ++number)
        findShown(board, number, carriesTurf, found);
    for (const Goal goal : {Goal::Documents, Goal::Garbage, Goal::OffWork, Goal::Approvals, Goal::Buried})
        if (!found.count)
            find(board, goal, found);
    if (!found.count)
        found.addAll(board, [](const Cell& cell) { return cell.block == Block::TrashCan && isFree(cell); });
    for (const Goal goal : {Goal::Turf, Goal::Cats, Goal::Blocks})
        if (!found.count)
            find(board, goal, found);
}

void findForSkill(const Board& board, Candidates& found) {
    auto isOpen = [](const Cell& cell) { return isResting(cell) && !cell.isLocked() && cell.ground != Ground::Guide; };
    for (const Spot at : board.spots()) {
        const Cell& cell = board[at];
        if (isOpen(cell) && (isColour(cell.block) || (cell.isEmpty() && !found.count)))
            found.add(at);
    }
}

Spot targetOfParachute(Board& board) {
    Candidates found, beside;
    findByGoals(board, true, found);
    const Spot at = found.any(board.chance);
    if (!at || !isSpecial(board[at].block))
        return at;
    for (const Side side : {Side::Left, Side::Right, Side::Up, Side::Down}) // from there she sets it off
        if (isColour(board[next(at, side)].block))
            beside.add(next(at, side));
    return beside.count ? beside.any(board.chance) : at;
}

Spot targetOfFighter(Board& board) {
    Candidates found;
    found.addAll(board, [](const Cell& cell) { return isColour(cell.block) && isResting(cell) && !cell.isLocked(); });
    return found.any(board.chance);
}
}

void flyToTarget(Board& board, Flight::Kind kind) {
    const Spot at = kind == Flight::Parachute ? targetOfParachute(board) : targetOfFighter(board);
    if (!at)
        return;
    board[at].isTargeted = true;
    releaseFlight(board, kind, at);
}

bool chooseTarget(Board& board, FlyingPiece& piece) {
    Candidates found;
    if (piece.kind == FlyingPiece::Garbage)
        found.addAll(board, [](const Cell& cell) {
            return isResting(cell) && !cell.isLocked() && (cell.isEmpty() || isColour(cell.block));
        });
    else if (piece.kind == FlyingPiece::SkillShot)
        findForSkill(board, found);
    else
        findByGoals(board, piece.carriesTurf, found);
    if (!found.count)
        return false;
    piece.to = found.any(board.chance);
    if (piece.kind == FlyingPiece::SkillShot && board.lesson.phase != Lesson::None)
        piece.to = lessonsHelper;
    board[piece.to].isTargeted = true;
    return true;
}
}
