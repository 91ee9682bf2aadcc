// How far a board is from its goals, as a player would guess it: what is half done counts as part of a whole.
#include "puzzle/board/player/player.h"
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
constexpr int farthest = 14; // cells; who has a longer way has not begun

int wayHome(const Board& board, Spot at) {
    for (int way = 0; way < farthest; ++way) {
        const Cell& cell = board[at];
        if (cell.isExit)
            return way;
        const Spot ahead = cell.portal == Portal::Entrance ? cell.partner : next(at, cell.flow.leaves());
        if (!board[ahead].isPresent || (cell.portal != Portal::Entrance && board.isWalled(at, ahead)))
            break;
        at = ahead;
    }
    int way = farthest; // a dead end: he has to be pushed aside
    for (const Spot exit : board.spots())
        if (board[exit].isExit)
            way = std::min(way, farthest / 2 + std::abs(exit.x - at.x) + std::abs(exit.y - at.y));
    return way;
}

int wayOfApproval(const Board& board, Spot at) {
    int way = 0;
    for (; way < farthest && board[at].isPresent; ++way)
        at = next(at, board[at].guideSide);
    return way;
}

double shareDone(int way) { return 0.9 * (farthest - way) / farthest; }

// What this cell adds to the number that is missing, or takes from it.
double workAt(const Board& board, Goal goal, Spot at) {
    const Cell& cell = board[at];
    switch (goal) {
    case Goal::Garbage: return cell.block == Block::Garbage ? -0.4 : -0.2 * cell.trashHits;
    case Goal::Documents: return 0.7 * traitsOf(cell.block).layers;
    case Goal::OffWork: return cell.block == Block::OffWork ? -shareDone(wayHome(board, at)) : 0;
    case Goal::Approvals: return cell.block == Block::Approval ? -shareDone(wayOfApproval(board, at)) : 0;
    case Goal::Buried: return isBuriedUnder(board, at) ? 0.2 * cell.bundleLevel : 0;
    case Goal::Cats: return (cell.cat ? 0.25 : 0.15) * traitsOf(cell.block).layers;
    case Goal::Coffee: return cell.block == Block::CoffeeCup ? 0.8 * cell.cupLevel : 0;
    default: return 0;
    }
}
}

double remoteness(const Board& board) {
    const Progress& progress = board.progress;
    if (progress.isClear())
        return std::numeric_limits<double>::lowest();
    double all = -1e-4 * progress.done[size_t(Goal::Blocks)]; // of equal moves, the one that stirs the board most
    for (const Spot at : board.spots())
        all += 2e-3 * (board[at].lockLevel + traitsOf(board[at].block).layers); // or opens it
    for (int kind = 1; kind < goalCount; ++kind) {
        double work = progress.missing(Goal(kind));
        if (work <= 0)
            continue;
        for (const Spot at : board.spots())
            work += workAt(board, Goal(kind), at);
        all += work / std::max(1, board.stage.progress.required[size_t(kind)]);
    }
    return all;
}
}
