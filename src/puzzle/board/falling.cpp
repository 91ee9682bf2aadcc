// Pieces run along the flow of their cells, one cell after the other, and past what stands in their way.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
// Runs the fall in small steps. startFalls gives a resting piece a target cell through reserve,
// dropPieces moves it on with advance, and once it is a full cell along, arrive carries it over
// and goOn picks the next target or lets it land. Two cells are tied by goesTo on one side and
// comesFrom on the other, so both must be set and cleared together. startFalls works out
// turn.isFalling anew, and when it stays false the board is tested for matches.
constexpr int baseSpeed = 1280; // a cell in 0.13 s
constexpr int lead = 450;       // an arrived piece stands this far behind the centre

struct Ways {
    std::array<int8_t, 2> x, y;
};
// Both tries go one cell forward and one to the side, in this order: a piece that flows down tries
// {-1, 1} first, then {1, 1}.
constexpr Ways aside[] = {{{1, 1}, {1, -1}}, {{-1, 1}, {1, 1}}, {{-1, -1}, {1, -1}}, {{-1, 1}, {-1, -1}}}; // by Side

bool canEnter(const Board& board, Spot from, Spot to) {
    const Cell& cell = board[to];
    // A cell that its piece is just leaving counts as free, so one piece can follow close behind
    // another. Not so if that piece is heading for `from`: the two would pass through each other.
    const bool isFree = cell.isEmpty() || (cell.state == State::Moving && cell.goesTo != from);
    return cell.isPresent && isFree && !board.isWalled(from, to);
}

// A quick look at a piece that lies as most do: on another one, with no way to the side. It is asked very often.
bool isWedged(const Board& board, Spot at) {
    const Cell& below = board[{at.x, at.y + 1}];
    return board[at].flow == Flow{} && !below.isEmpty() && below.state != State::Moving &&
           !(board[{at.x - 1, at.y + 1}].entries & LeftDown) && !(board[{at.x + 1, at.y + 1}].entries & RightDown);
}

void reserve(Board& board, Spot from, Spot to) {
    board[from].state = State::Moving;
    board[from].goesTo = to;
    // comesFrom holds the target for this piece, since canEnter alone would let several in.
    // entries shrinks to the way of this move, so the side test in startFall admits no other
    // slanted one.
    board[to].comesFrom = from;
    board[to].entries = entryOf(from, to);
    board.turn.isFalling = true;
}

int freeAhead(const Board& board, Spot at) {
    int count = 0;
    // The flow may turn on the way and even close a ring; the bound ends the walk then.
    for (; count < columns * rows; ++count) {
        const Spot ahead = next(at, board[at].flow.leaves());
        if (!board[ahead].isPresent || !board[ahead].isEmpty() || board.isWalled(at, ahead))
            break;
        at = ahead;
    }
    return count;
}

// The entrance's piece comes out elsewhere, wherever its partner is.
bool isPassing(const Cell& cell) { return cell.portal == Portal::Entrance && cell.goesTo == cell.partner; }

void advance(Board& board, Spot at) {
    Cell& cell = board[at];
    const Side side = cell.flow.leaves();
    const int x = stepX(side), y = stepY(side);
    // Half the base speed more for each count: 1280 at 0, 1920 at 1, 2560 at 2.
    int speed = baseSpeed + baseSpeed / 2 * cell.dropCount;
    int across = 0;
    // A slanted move is a tenth faster, 1408 instead of 1280, and shifts sideways as well, by a
    // cell at most. The way through a portal gets no such shift, wherever the partner lies.
    if (!isPassing(cell) && entryOf(at, cell.goesTo)) {
        speed += speed / 10;
        const int way = x ? cell.goesTo.y - at.y : cell.goesTo.x - at.x;
        across = way * std::min(std::abs(x ? cell.dy : cell.dx) + speed, cellLength);
    }
    int along = cell.dx * x + cell.dy * y + speed;
    // Any overshoot becomes `lead`, so the offset in the next cell is the same at every speed. A
    // piece whose target is still taken also waits at this mark instead of running on.
    if (along > cellLength)
        along = cellLength + lead;
    cell.dx = int16_t(x ? x * along : across);
    cell.dy = int16_t(y ? y * along : across);
    // The count has sped up this one step; it goes together with the wobble, and the piece runs on
    // without it.
    if (cell.wobble) {
        cell.wobble = 0;
        cell.dropCount = 0;
    }
}

// The piece has moved by a cell: carry its content over.
void arrive(Board& board, Spot from, Spot to) {
    Cell& source = board[from];
    Cell& target = board[to];
    // Only the Piece part goes over; the rest of the target cell stays as it is.
    static_cast<Piece&>(target) = source;
    target.cellsRun = int8_t(std::min(target.cellsRun + 1, 127));
    const Side side = source.flow.leaves();
    const bool isStraight = source.portal == Portal::None;
    // Takes off the cell just run: of cellLength + 450, 450 remain. A piece out of a portal cell
    // starts at 0, as its target need not be a neighbour.
    target.dx = isStraight ? int16_t(source.dx - (to.x - from.x) * cellLength) : int16_t(0);
    target.dy = isStraight ? int16_t(source.dy - (to.y - from.y) * cellLength) : int16_t(0);
    (stepX(side) ? target.dy : target.dx) = 0;
    ++target.dropCount;
    target.comesFrom = {};
    source.clear();
    source.state = State::AtRest;
    source.goesTo = {};
    source.dx = source.dy = 0;
    source.dropCount = 0;
}

// Pieces that wait for each other, each for the next one: none will ever move.
bool waitsForItself(const Board& board, Spot at) {
    Spot one = at;
    // The bound is needed because the chain can lead into a ring that `at` is no part of, and then
    // it never comes back to `at`.
    for (int i = 0; i < columns * rows && board[one].state == State::Moving; ++i) {
        one = board[one].goesTo;
        if (one == at)
            return true;
    }
    return false;
}

// Something else has come to stay ahead. Each vain start counts as cells run, else a ring starts again forever.
void turnBack(Board& board, Spot at, int run) {
    board[at].cellsRun = int8_t(std::min(board[at].cellsRun + run, int(Cell::longestRun)));
    // The old target must be let go first: land may start the piece again at once, and a new
    // goesTo would leave the old cell held.
    forgetMove(board, at);
    land(board, at);
}

// The next step of a piece that has just come into a cell.
void goOn(Board& board, Spot at) {
    Cell& cell = board[at];
    if (cell.runsInCircles())
        return land(board, at);
    // Straight ahead comes before the portal. The sides are not tried here; that is left to
    // startFall, which land calls.
    const Spot ahead = next(at, cell.flow.leaves());
    auto isFree = [&](Spot to) { return !board[to].comesFrom || board[to].comesFrom == at; };
    if (canEnter(board, at, ahead) && isFree(ahead)) {
        reserve(board, at, ahead);
        return;
    }
    if (cell.portal == Portal::Entrance) {
        const Cell& exit = board[cell.partner];
        if ((exit.isEmpty() || exit.state == State::Moving) && isFree(cell.partner)) {
            reserve(board, at, cell.partner);
            return;
        }
    }
    land(board, at);
}
}

bool startFall(Board& board, Spot at) {
    Cell& cell = board[at];
    if (cell.runsInCircles())
        return false;
    const Side side = cell.flow.leaves();
    const Spot ahead = next(at, side);
    bool hasStarted = false;
    if (canEnter(board, at, ahead) && (!board[ahead].comesFrom || board[ahead].comesFrom == at)) {
        // The free depth is the starting count: three empty cells ahead give 3 and a speed of 1280
        // + 3 * 640 = 3200. Behind a piece that is just leaving, the depth is 0.
        const int depth = freeAhead(board, at);
        reserve(board, at, ahead);
        if (cell.flow.isCorner())
            stopWobble(board, at);
        else
            cell.dropCount = int16_t(depth);
        hasStarted = true;
    }
    const Ways& ways = aside[int(side)];
    for (size_t i = 0; i < 2 && !hasStarted; ++i) {
        const Spot to{at.x + ways.x[i], at.y + ways.y[i]};
        if (!board[to].comesFrom && (board[to].entries & entryOf(at, to)) && canEnter(board, at, to)) {
            reserve(board, at, to);
            stopWobble(board, at);
            hasStarted = true;
        }
    }
    if (hasStarted)
        cell.dx = cell.dy = 0;
    return hasStarted;
}

void startFalls(Board& board) {
    board.turn.isFalling = false;
    for (const Spot at : board.spots()) {
        const Cell& cell = board[at];
        if (cell.state == State::Moving)
            board.turn.isFalling = true;
        else if (cell.state == State::AtRest && !isWedged(board, at) && cell.isMovable())
            startFall(board, at);
    }
    refill(board);
}

void land(Board& board, Spot at) {
    Cell& cell = board[at];
    // Set before startFall, which may turn it into Moving again; afterwards it would undo that.
    cell.state = State::AtRest;
    if (cell.isEmpty())
        return;
    cell.dx = cell.dy = 0;
    if (!startFall(board, at))
        cell.wobble = wobbleTime;
    // One sound for all that land while the gap lasts, else a full row would sound once for each
    // piece.
    if (!board.landGap) {
        board.events.hear(Sound::BlockLands);
        board.landGap = seconds(0.2);
    }
    if (cell.block == Block::OffWork && cell.isExit) {
        breakCell(board, at, {}, Cause::Blast);
        startBreakPhase(board);
    }
}

void forgetMove(Board& board, Spot at) {
    Cell& cell = board[at];
    if (!cell.goesTo)
        return;
    // Frees the target for others. The state stays as it was, so the caller has to set it.
    board[cell.goesTo].comesFrom = {};
    cell.goesTo = {};
}

void stopWobble(Board& board, Spot at) {
    board[at].wobble = 0;
    board[at].dropCount = 0;
}

void passCountsUp(Board& board) {
    // Pieces stacked on a fast one get its count less one for each place: 3 at the bottom gives 2,
    // then 1, and there it stops. The passes repeat because spots() need not run upwards; they end
    // because only a count of 0 is ever changed.
    bool hasChanged = true;
    while (hasChanged) {
        hasChanged = false;
        for (const Spot at : board.spots()) {
            const Cell& cell = board[at];
            Cell& above = board[next(at, Side::Up)];
            if (cell.state != State::Moving || cell.dropCount < 2 || cell.flow != Flow{} || !above.isPresent ||
                above.isEmpty() || above.dropCount)
                continue;
            above.dropCount = int16_t(cell.dropCount - 1);
            hasChanged = true;
        }
    }
}

Frame dropPieces(Board& board) {
    if (!board.turn.isFalling)
        return Frame::GoesOn;
    // All advance before any arrives; in a single pass, a piece carried to a later cell would be
    // moved twice in one step.
    for (const Spot at : board.spots())
        if (board[at].state == State::Moving)
            advance(board, at);
    bool hasMoved = false;
    for (const Spot at : board.spots()) {
        const Cell& cell = board[at];
        const Side side = cell.flow.leaves();
        if (cell.state != State::Moving || cell.dx * stepX(side) + cell.dy * stepY(side) < cellLength)
            continue;
        const Spot to = cell.goesTo;
        // A target that is merely not empty yet is asked again in the next step. Only a ring or
        // something that stays turns the piece back, a ring with the full run at once.
        if (board[to].isEmpty()) {
            arrive(board, at, to);
            goOn(board, to);
            hasMoved = true;
        } else if (const bool isRing = waitsForItself(board, at); isRing || board[to].stays())
            turnBack(board, at, isRing ? Cell::longestRun : 10);
    }
    if (hasMoved && !board.moveGap) {
        board.events.hear(Sound::BlocksMove);
        board.moveGap = seconds(0.2);
    }
    moveNewcomers(board);
    startFalls(board);
    if (board.turn.isFalling)
        return Frame::GoesOn;
    // Reached once nothing moves any more. Objects get their turn only if the settled board has no
    // match and nothing is breaking.
    boardChanged(board);
    for (Newcomer& one : board.newcomers) // no room for them now: they come in anew
        one.progress = one.age = 0;
    if (!breakMatches(board) && !board.turn.isBreaking)
        moveObjects(board);
    return Frame::GoesOn;
}

Frame wobblePieces(Board& board) {
    for (const Spot at : board.spots()) {
        Cell& cell = board[at];
        if (cell.wobble && (cell.wobble = int16_t(cell.wobble - oneStep)) <= 0)
            stopWobble(board, at);
    }
    return Frame::GoesOn;
}
}
