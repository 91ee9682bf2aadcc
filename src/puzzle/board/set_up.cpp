// The board as the stage's map draws it.
#include "puzzle/board/set_up.h"
#include "puzzle/board/rules.h"
#include "tiled/map.h"

namespace puzzle {
namespace {
void pairPortals(Board& board, const Complain& complain) {
    std::array<Spot, 12> entrances, exits;
    for (const Spot at : board.spots()) {
        const Cell& cell = board[at];
        if (cell.portal != Portal::None)
            (cell.portal == Portal::Entrance ? entrances : exits)[size_t(cell.partner.x)] = at;
    }
    for (const Spot at : board.spots()) {
        Cell& cell = board[at];
        if (cell.portal == Portal::None)
            continue;
        cell.partner = (cell.portal == Portal::Entrance ? exits : entrances)[size_t(cell.partner.x)];
        if (!cell.partner) {
            cell.portal = Portal::None;
            complain("a portal at " + std::to_string(at.x) + "," + std::to_string(at.y) + " has no other end");
        }
        board.hasPortal |= cell.portal != Portal::None;
    }
}

// Which way a document goes on, by the piece of line in the map and the side it comes from.
Side guideSide(int shape, Spot at, Spot from) {
    const bool isAcross = from && from.x != at.x;
    switch (shape) {
    case LeftAndUp: return isAcross ? Side::Up : Side::Left;
    case LeftAndDown: return isAcross ? Side::Down : Side::Left;
    case RightAndDown: return isAcross ? Side::Down : Side::Right;
    case RightAndUp: return isAcross ? Side::Up : Side::Right;
    case Across: return !from || from.x >= at.x ? Side::Left : Side::Right;
    case UpAndDown: return !from || from.y >= at.y ? Side::Up : Side::Down;
    default: return Side(shape);
    }
}

// A line ends at the border of the board. One that loops or runs into a plain cell leads nowhere.
bool traceGuide(Board& board, GuideShapes& shapes, Spot start) {
    std::array<Spot, size_t(columns) * rows> line;
    int length = 0;
    Spot from, at = start;
    for (; board[at].isPresent; from = std::exchange(at, next(at, board[at].guideSide))) {
        int8_t& shape = shapes[size_t(at.x)][size_t(at.y)];
        if (board[at].ground != Ground::Guide || length == int(line.size()))
            break;
        Cell& cell = board[at];
        cell.guideSide = guideSide(shape, at, from);
        cell.isGuideCorner |= shape >= LeftAndUp && shape <= RightAndUp;
        shape = int8_t(cell.guideSide); // another document goes the same way
        cell.isGuideStart = at == start;
        if (from)
            cell.guideFrom = opposite(board[from].guideSide);
        line[size_t(length++)] = at;
    }
    if (!board[at].isPresent) {
        board[from].isGuideEnd = true;
        return true;
    }
    for (int i = 0; i < length; ++i)
        board[line[size_t(i)]].ground = Ground::Plain;
    return false;
}
}

void setUp(Board& board, const tiled::Map& map, const Stage& stage, uint64_t seed, const Complain& complain) {
    board = {};
    board.stage = stage;
    board.progress = stage.progress;
    board.gauge = stage.gauge;
    board.chance = Chance(seed);
    GuideShapes shapes{};
    for (const tiled::Layer& layer : map.layers)
        for (int x = 0; x < std::min(layer.width, columns); ++x)
            for (int y = 0; y < std::min(layer.height, rows); ++y)
                if (const tiled::Tile tile = map.tile(layer.at(x, y)))
                    readTile(board, shapes, {x, y}, tile);
    board.listSpots();
    pairPortals(board, complain);
    linkBelts(board);
    for (const Spot at : board.spots()) {
        board.hasOwnFlow |= board[at].flow != Flow{};
        if (board[at].block == Block::Approval && !traceGuide(board, shapes, at))
            complain("the guide line of the document at " + std::to_string(at.x) + "," + std::to_string(at.y) +
                     " leads nowhere");
    }
    board.garbageAtStart = inPlay(board, Block::Garbage);
    board.offWorkAtStart = inPlay(board, Block::OffWork);
    findRoutes(board);
}
}
