// Places, sides and times of the board.
#pragma once
#include <array>
#include <cstddef>
#include <cstdint>

namespace puzzle {
inline constexpr int columns = 13, rows = 11;

struct Spot { // column from the left, row from the top
    int8_t x = -1, y = -1;

    constexpr Spot() = default; // nowhere
    constexpr Spot(int column, int row)
        : x(int8_t(column))
        , y(int8_t(row)) {}
    constexpr bool operator==(const Spot&) const = default;
    constexpr explicit operator bool() const { return x >= 0; }
    constexpr bool isOnBoard() const { return x >= 0 && x < columns && y >= 0 && y < rows; }
};

enum class Side : int8_t { Right, Down, Left, Up };
inline constexpr std::array allSides = {Side::Right, Side::Down, Side::Left, Side::Up};

constexpr Side opposite(Side side) { return Side((int(side) + 2) % 4); }
constexpr int stepX(Side side) { return side == Side::Right ? 1 : side == Side::Left ? -1 : 0; }
constexpr int stepY(Side side) { return side == Side::Down ? 1 : side == Side::Up ? -1 : 0; }
constexpr Spot next(Spot from, Side side) { return {from.x + stepX(side), from.y + stepY(side)}; }

// How pieces run through a cell. 0 to 3 go straight on, 4 to 7 turn left, 8 to 11 turn right.
struct Flow {
    int8_t code = 1;

    constexpr bool operator==(const Flow&) const = default;
    constexpr bool isCorner() const { return code > 3; }
    constexpr Side leaves() const {
        using enum Side;
        constexpr Side sides[] = {Right, Down, Left, Up, Up, Left, Down, Right, Up, Left, Down, Right};
        return sides[code];
    }
    constexpr Side fedFrom() const {
        using enum Side;
        constexpr Side sides[] = {Left, Up, Right, Down, Left, Down, Right, Up, Right, Up, Left, Down};
        return sides[code];
    }
};

// 3000 a second: then a step and every delay of the rules are whole numbers, and a run repeats on any machine.
using Time = int32_t;
inline constexpr Time oneStep = 50;
consteval Time seconds(double time) { return Time(time * 3000 + 0.5); }
constexpr float inSeconds(Time time) { return float(time) / float(seconds(1)); }

// Lengths within a cell.
inline constexpr int cellLength = 10000;
}
