// Where the cells are in the window.
#pragma once
#include "canvas/geometry.h"
#include "puzzle/board/spot.h"

namespace puzzle {
constexpr float degreesOf(Side side) { // clockwise, from the right
    switch (side) {
    case Side::Right: return 0;
    case Side::Down: return 90;
    case Side::Left: return 180;
    case Side::Up: return 270;
    }
    return 0;
}
// How far a picture that points one way is turned to point the other.
constexpr float turn(Side from, Side to) { return degreesOf(to) - degreesOf(from); }

struct Places {
    float scale = 1;       // of everything designed for 1920 x 1080
    float cell = 0;        // side of a cell
    int left = 0, top = 0; // the middle of the first cell
    float sideRoom = 0;    // what wide windows leave free at their edges, for round corners and cameras
    float middle = 0;      // of the window's height

    static constexpr float cellArt = 1.06f; // pictures of pieces and cells are drawn a little larger than the rest
    static constexpr float parachuteHeight = 160;

    Places(canvas::Vec2 window, float uiScale)
        : scale(uiScale)
        , cell(uiScale * 104 * cellArt)
        , left(int(cell * 0.5f + (window.x - columns * cell) * 0.5f))
        , top(int(window.y - (cell * 0.5f + (window.y - rows * cell) * 0.5f)))
        , sideRoom(window.x / window.y > 1.8f ? 100 * uiScale : 0)
        , middle(window.y / 2) {}

    canvas::Vec2 at(float column, float row) const { return {float(left) + cell * column, float(top) - cell * row}; }
    canvas::Vec2 at(Spot spot) const { return at(spot.x, spot.y); }
    canvas::Vec2 beside(float x, float y) const {
        return {sideRoom + x * scale, middle + y * scale};
    } // left of the board
    canvas::Vec2 gauge() const { return beside(101, -437); }
    float lift() const { return float(int(34 * scale)); } // people stand so far below the middle of their cell
    canvas::Vec2 towards(Side side) const { return {cell * float(stepX(side)), -cell * float(stepY(side))}; }
    Spot cellAt(canvas::Vec2 point) const { // nowhere: beside the board
        const float x = (point.x - float(left)) / cell + 0.5f, y = (float(top) - point.y) / cell + 0.5f;
        return x < 0 || x >= columns || y < 0 || y >= rows ? Spot{} : Spot{int(x), int(y)};
    }
};
}
