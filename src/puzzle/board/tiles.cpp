// Three tilesets draw a stage: "block" has what lies in the cells, "wall" and "wall2" what is around it. A layer adds
// to those before it.
#include "puzzle/board/rules.h"
#include "puzzle/board/set_up.h"
#include "tiled/map.h"

namespace puzzle {
namespace {
// Quarter turns clockwise. Mirrored tiles mean nothing.
std::optional<int> turnOf(const tiled::Tile& tile) {
    const int flags = tile.isMirroredX * 4 + tile.isMirroredY * 2 + tile.isTransposed;
    switch (flags) {
    case 0: return 0;
    case 5: return 1;
    case 6: return 2;
    case 3: return 3;
    default: return {};
    }
}

Side turned(Side side, int turn) { return Side((int(side) + turn) % 4); }

void makePresent(Cell& cell) {
    cell.isPresent = true;
    cell.state = State::AtRest;
}

std::optional<Block> blockOfTile(int index) {
    switch (index) {
    case 0: return Block::Clock;
    case 8: return Block::FlowerPot;
    case 16: return Block::Cup;
    case 24: return Block::Mouse;
    case 32: return Block::Diary;
    case 40: return Block::Tablet;
    case 18: return Block::RowRocket;
    case 1: return Block::ColumnRocket;
    case 9: return Block::Popcorn;
    case 17: return Block::ShootingStar;
    case 25: return Block::MirrorBall;
    case 33: return Block::OffWork;
    case 10: return Block::Garbage;
    case 2: return Block::TrashCan;
    case 26: return Block::Approval;
    default: return {};
    }
}

void putDocuments(Board& board, Spot at, int layers) {
    Cell& cell = board[at];
    cell.kept = cell.isPresent ? cell.block : Block::None;
    makePresent(cell);
    board.put(at, documentsWith(layers));
}

// Neighbours draw from different colours; only what the map fixes can be the same.
void putAnyColour(Board& board, Spot at) {
    const std::span<const Block> palette = paletteOf(board, at);
    Block colour = anyOf(board, palette);
    if (board[next(at, Side::Left)].block == colour || board[next(at, Side::Up)].block == colour) {
        const auto after = std::ranges::find(palette, colour) + 1;
        colour = after == palette.end() ? palette.front() : *after;
    }
    board.put(at, colour);
}

void bury(Board& board, Spot at, int tile, int turn) {
    struct Size {
        int tile, turn, width, height;
    };
    constexpr Size sizes[] = {{6, 0, 2, 2}, {14, 1, 2, 2}, {22, 0, 2, 3}, {38, 1, 3, 2}};
    for (const Size& size : sizes)
        if (const auto free = std::ranges::find(board.buried, Spot{}, &Buried::at);
            size.tile == tile && size.turn == turn && free != board.buried.end())
            *free = {at, int8_t(size.width), int8_t(size.height), turn != 0};
}

void putCat(Board& board, Spot at) {
    constexpr int most = 12;
    int count = 0;
    for (int x = 0; x < columns; ++x)
        for (int y = 0; y < rows; ++y)
            count += bool(board[{x, y}].cat);
    if (count < most)
        board[at].cat.state = Cat::Hidden;
}

void readGround(Board& board, GuideShapes& shapes, Spot at, int index, int turn) {
    Cell& cell = board[at];
    auto guide = [&](int shape) {
        cell.ground = Ground::Guide;
        shapes[size_t(at.x)][size_t(at.y)] = int8_t(shape);
    };
    auto belt = [&](Side side) {
        cell.ground = Ground::Belt;
        cell.beltSide = side;
    };
    constexpr GuideShape corners[] = {LeftAndDown, LeftAndUp, RightAndUp, RightAndDown}; // by turns
    switch (index) {
    case 3:
    case 11:
    case 19: cell.bundleLevel = int8_t(index / 8 + 1); break;
    case 4: belt(turned(Side::Right, turn)); break;
    case 12: belt(Side::Down); break;
    case 20: belt(Side::Left); break;
    case 28: belt(Side::Up); break;
    case 37: guide(int(turned(Side::Down, turn))); break;
    case 5: guide(corners[turn]); break;
    case 29: guide(turn % 2 ? Across : UpAndDown); break;
    case 6:
    case 14:
    case 22:
    case 38: bury(board, at, index, turn); break;
    case 36: putCat(board, at); break;
    default: break;
    }
}

void readBlockTile(Board& board, GuideShapes& shapes, Spot at, int index, int turn) {
    Cell& cell = board[at];
    makePresent(cell);
    const std::optional<Block> block = blockOfTile(index);
    if (isDocuments(cell.block)) { // the tile says what lies below
        if (block && !isObstacle(*block))
            cell.kept = *block;
        else if (index == 34)
            cell.kept = Block::None;
    } else if (block) {
        board.hasApproval |= *block == Block::Approval;
        board.put(at, *block);
    } else if (index == 34)
        putAnyColour(board, at);
    else if (index >= 41 && index <= 43)
        putDocuments(board, at, index - 40);
    else
        readGround(board, shapes, at, index, turn);
}

void readWallTile(Board& board, Spot at, int index, int turn) {
    Cell& cell = board[at];
    switch (index) {
    case 3: cell.hasTurf = board.hasTurf = true; break;
    case 4:
    case 5:
    case 6: putDocuments(board, at, index - 3); break;
    case 11: cell.flow.code = int8_t(turned(Side::Left, turn)); break;
    case 19: cell.flow.code = int8_t(turned(Side::Up, turn)); break;
    case 27: cell.flow.code = int8_t(turned(Side::Right, turn)); break;
    case 12: cell.flow.code = int8_t(4 + (4 - turn) % 4); break;
    case 20: cell.flow.code = int8_t(8 + (4 - turn) % 4); break;
    case 13: cell.hasCoffee = board.hasCoffee = true; break;
    case 21:
    case 29:
    case 37:
        makePresent(cell);
        board.put(at, Block::CoffeeCup);
        cell.cupLevel = int8_t((index - 13) / 8);
        board.hasCoffee = true;
        break;
    case 35:
    case 36: cell.lockLevel = int8_t(index - 34); break;
    default: break;
    }
}

void putWall(Board& board, Spot at, Side side) {
    const Spot holder = side == Side::Up || side == Side::Left ? next(at, side) : at;
    if (holder.isOnBoard())
        (side == Side::Up || side == Side::Down ? board[holder].wallDown : board[holder].wallRight) = true;
}

void readEdgeTile(Board& board, Spot at, int index, int turn) {
    using enum Side;
    Cell& cell = board[at];
    auto walls = [&](std::initializer_list<Side> sides) {
        for (const Side side : sides)
            putWall(board, at, turned(side, turn));
    };
    constexpr int8_t entrances[] = {3, 4, 5, 8, 9, 10, 11, 12, 13, 16, 17, 18};
    constexpr int8_t exits[] = {19, 20, 21, 24, 25, 26, 27, 28, 29, 35, 36, 37};
    switch (index) {
    case 0: return walls({Up});
    case 1: return walls({Up, Left});
    case 2: return walls({Up, Left, Down});
    case 33: return walls({Left, Right});
    case 32:
    case 34: return walls({Up, Left, Down, Right});
    case 6: cell.isExit = true; return;
    case 14: cell.isGenerator = true; return;
    default: break;
    }
    for (int pair = 0; pair < 12; ++pair)
        if (entrances[pair] == index || exits[pair] == index) {
            cell.portal = entrances[pair] == index ? Portal::Entrance : Portal::Exit;
            cell.partner = {pair, 0}; // found when the whole map is read
        }
}
}

void readTile(Board& board, GuideShapes& shapes, Spot at, const tiled::Tile& tile) {
    const std::optional<int> turn = turnOf(tile);
    if (!turn)
        return;
    if (tile.tileset->name == "block")
        readBlockTile(board, shapes, at, tile.localIndex, *turn);
    else if (tile.tileset->name == "wall")
        readWallTile(board, at, tile.localIndex, *turn);
    else if (tile.tileset->name == "wall2")
        readEdgeTile(board, at, tile.localIndex, *turn);
}
}
