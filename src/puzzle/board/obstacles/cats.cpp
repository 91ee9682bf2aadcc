// A cat that is uncovered flees under a stack beside it. With none left it is saved.
#include "puzzle/board/rules.h"

namespace puzzle {
namespace {
void rescue(Board& board, Spot at) {
    constexpr int points[] = {30, 20, 15, 10, 5}; // by the hops that it took
    givePoints(board, at, points[std::min(size_t(board[at].cat.hops), std::size(points) - 1)]);
    board[at].cat = {};
    releaseFlight(board, Flight::Cat, at);
    board.events.hear(Sound::CatRescued);
}

void choose(Board& board, Spot at) {
    std::array<Side, 4> ways;
    int count = 0;
    for (const Side side : {Side::Left, Side::Right, Side::Up, Side::Down}) {
        const Cell& box = board[next(at, side)];
        if (box.isPresent && isDocuments(box.block) && !box.cat && !box.isCatComing)
            ways[size_t(count++)] = side;
    }
    if (!count)
        return rescue(board, at);
    Cat& cat = board[at].cat;
    cat.state = Cat::Hopping;
    cat.side = ways[size_t(board.chance.between(0, count - 1))];
    cat.age = 0;
    board[next(at, cat.side)].isCatComing = true;
}

void arrive(Board& board, Spot from) {
    const Cat cat = std::exchange(board[from].cat, {});
    const Spot to = next(from, cat.side);
    Cell& box = board[to];
    const bool isSafe = isDocuments(box.block) && box.state == State::AtRest;
    box.isCatComing = false;
    box.cat = {isSafe ? Cat::Hidden : Cat::Choosing, cat.side, int8_t(std::min(cat.hops + 1, mostHits))};
}

bool hasWaited(Cat& cat, const Wait& wait) { return (cat.age = int16_t(cat.age + oneStep)) >= wait.time(); }
}

void openCatBox(Board& board, Spot at) {
    Cell& cell = board[at];
    if (!cell.cat)
        return;
    cell.clear();
    board.turn.isCatMoving = true;
    if (cell.cat.state != Cat::Hidden) // it saw the stack shake, and is on its way already
        return;
    cell.cat.state = cell.cat.hops ? Cat::Choosing : Cat::Startled;
    if (!cell.cat.hops)
        board.events.hear(Sound::CatFound);
}

Frame moveCats(Board& board) {
    if (!std::exchange(board.turn.isCatMoving, false))
        return Frame::GoesOn;
    for (const Spot at : board.spots()) {
        Cat& cat = board[at].cat;
        if (!cat.isOut())
            continue;
        board.turn.isCatMoving = true;
        if (cat.state == Cat::Choosing)
            choose(board, at);
        else if (cat.state == Cat::Startled && hasWaited(cat, waits.catStartles))
            cat.state = Cat::Choosing;
        else if (cat.state == Cat::Hopping && hasWaited(cat, waits.catJumps))
            arrive(board, at);
    }
    return Frame::GoesOn;
}
}
