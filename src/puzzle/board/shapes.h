// The shapes that a match can have, the most valuable ones first.
#pragma once
#include "puzzle/board/blocks.h"
#include "puzzle/board/spot.h"
#include <span>

namespace puzzle {
struct Shape {
    struct Offset {
        int8_t x, y;
    };
    Block special; // None: it leaves nothing
    int width, height, size;
    std::array<Offset, 5> cells; // first the one that gets the special, then where it goes when that one is locked

    constexpr Spot cell(Spot corner, int i) const {
        return {corner.x + cells[size_t(i)].x, corner.y + cells[size_t(i)].y};
    }
};

namespace shape {
inline constexpr Block star = Block::ShootingStar;
inline constexpr Shape fiveInRow[] = {{Block::MirrorBall, 5, 1, 5, {{{2, 0}, {0, 0}, {1, 0}, {3, 0}, {4, 0}}}}};
inline constexpr Shape fiveInColumn[] = {{Block::MirrorBall, 1, 5, 5, {{{0, 2}, {0, 0}, {0, 1}, {0, 3}, {0, 4}}}}};
inline constexpr Shape bends[] = {
    {star, 3, 3, 5, {{{2, 0}, {0, 0}, {1, 0}, {2, 1}, {2, 2}}}}, // corners
    {star, 3, 3, 5, {{{0, 0}, {1, 0}, {2, 0}, {0, 1}, {0, 2}}}},
    {star, 3, 3, 5, {{{0, 2}, {0, 0}, {0, 1}, {1, 2}, {2, 2}}}},
    {star, 3, 3, 5, {{{2, 2}, {0, 2}, {1, 2}, {2, 1}, {2, 0}}}},
    {star, 3, 3, 5, {{{1, 0}, {0, 0}, {2, 0}, {1, 1}, {1, 2}}}}, // junctions
    {star, 3, 3, 5, {{{1, 2}, {0, 2}, {2, 2}, {1, 1}, {1, 0}}}},
    {star, 3, 3, 5, {{{0, 1}, {0, 0}, {0, 2}, {1, 1}, {2, 1}}}},
    {star, 3, 3, 5, {{{2, 1}, {0, 1}, {1, 1}, {2, 0}, {2, 2}}}},
};
inline constexpr Shape square[] = {{Block::Popcorn, 2, 2, 4, {{{0, 0}, {1, 0}, {0, 1}, {1, 1}}}}};
inline constexpr Shape fourInRow[] = {{Block::ColumnRocket, 4, 1, 4, {{{0, 0}, {1, 0}, {2, 0}, {3, 0}}}}};
inline constexpr Shape fourInColumn[] = {{Block::RowRocket, 1, 4, 4, {{{0, 3}, {0, 0}, {0, 1}, {0, 2}}}}};
inline constexpr Shape threes[] = {{Block::None, 3, 1, 3, {{{0, 0}, {1, 0}, {2, 0}}}}};
inline constexpr Shape threesDown[] = {{Block::None, 1, 3, 3, {{{0, 0}, {0, 1}, {0, 2}}}}};
}
inline constexpr std::span<const Shape> shapeFamilies[] = {shape::fiveInRow, shape::fiveInColumn, shape::bends,
                                                           shape::square,    shape::fourInRow,    shape::fourInColumn,
                                                           shape::threes,    shape::threesDown};
}
