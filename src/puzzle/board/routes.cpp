// Where the way into a cell is cut off, pieces may come in from the side. Decided for the whole board at once.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
struct Step {
    int8_t x, y;
    constexpr Spot from(Spot at) const { return {at.x + x, at.y + y}; }
};
// Where pieces come from beside a cell's feeder, by the side of the feeder.
constexpr std::array<Step, 2> besideFeeder[] = {
    {{{1, -1}, {1, 1}}}, {{{1, 1}, {-1, 1}}}, {{{-1, -1}, {-1, 1}}}, {{{1, -1}, {-1, -1}}}};

bool isOpen(const Board& board, Spot from, Spot to) { return board[from].isPassable() && !board.isWalled(from, to); }

// New pieces come out of an exit while its entrance holds one that can pass.
bool isSource(const Board& board, const Cell& cell) {
    return cell.isGenerator || (cell.portal == Portal::Exit && board[cell.partner].isMovable());
}

void link(Board& board, Spot from, Side side) {
    std::array<Spot, size_t(columns) * rows + 1> open;
    int count = 0;
    auto look = [&](Spot at, Side ahead) {
        for (int across = -1; across <= 1; ++across) {
            const Spot to =
                stepX(ahead) ? Spot{at.x + stepX(ahead), at.y + across} : Spot{at.x + across, at.y + stepY(ahead)};
            Cell& cell = board[to];
            if (cell.isLinked || cell.isGenerator || !cell.isPassable() || board.isWalled(at, to))
                continue;
            cell.isLinked = true;
            open[size_t(count++)] = to;
        }
    };
    look(from, side);
    while (count > 0) {
        const Spot at = open[size_t(--count)];
        look(at, board[at].flow.leaves());
    }
}

void linkAll(Board& board) {
    for (const Spot at : board.spots())
        board[at].isLinked = false;
    for (const Spot at : board.spots()) {
        Cell& cell = board[at];
        if (cell.isLinked || !isSource(board, cell) || !cell.isPassable())
            continue;
        cell.isLinked = true;
        if (!cell.flow.isCorner())
            link(board, at, cell.flow.leaves());
    }
}

bool isFed(const Board& board, Spot at) {
    const Cell& cell = board[at];
    const Side side = cell.flow.fedFrom();
    const Spot feeder = next(at, side);
    if (isOpen(board, feeder, at) && board[feeder].isLinked)
        return true;
    for (const Step& step : besideFeeder[int(side)]) {
        const Spot from = step.from(at);
        if ((cell.entries & entryOf(from, at)) && isOpen(board, from, at) && board[from].isLinked)
            return true;
    }
    return false;
}

// Nothing new comes from behind: let the line fill from the first linked cell beside it.
void openBelow(Board& board, Spot at) {
    for (int guard = 0; guard < columns * rows; ++guard) {
        const Side side = board[at].flow.leaves();
        const Spot ahead = next(at, side);
        Cell& cell = board[ahead];
        if (!cell.isPassable() || board.isWalled(at, ahead))
            return;
        uint8_t beside = 0;
        for (const int across : {1, -1}) {
            const Spot from = stepX(side) ? Spot{at.x, at.y + across} : Spot{at.x + across, at.y};
            beside |= entryOf(from, ahead);
            if (isOpen(board, from, ahead) && board[from].isLinked)
                cell.entries |= entryOf(from, ahead);
        }
        if (cell.entries & beside)
            return;
        at = ahead;
    }
}
}

void findRoutes(Board& board) {
    auto takesPart = [&](const Cell& cell) { return cell.isPassable() && !isSource(board, cell); };
    linkAll(board);
    for (const Spot at : board.spots()) {
        Cell& cell = board[at];
        cell.entries = 0;
        const Side side = cell.flow.fedFrom();
        if (!takesPart(cell) || isOpen(board, next(at, side), at))
            continue;
        const auto& steps = besideFeeder[int(side)];
        for (size_t i = 0; i < 2; ++i) {
            const Spot from = steps[i].from(at), other = steps[1 - i].from(at);
            const bool isTaken = cell.comesFrom && board[other].isPresent && board[other].goesTo == at;
            if (isOpen(board, from, at) && !isTaken)
                cell.entries |= entryOf(from, at);
        }
    }
    for (const Spot at : board.spots())
        if (takesPart(board[at]) && !isFed(board, at))
            openBelow(board, at);
    for (const Spot at : board.spots()) // a cell that receives a piece is open to that one only
        if (board[at].state == State::Moving)
            board[board[at].goesTo].entries = entryOf(at, board[at].goesTo);
}
}
