// How a piece looks at this moment. It follows from the board, and from the finger that holds it.
#pragma once
#include "puzzle/board/board.h"
#include "puzzle/view/places.h"

namespace puzzle {

struct Look {
    canvas::Vec2 at; // its middle
    canvas::Scale size = 1;
    float opacity = 1;
    enum Order : int8_t { Usual, Passes, Covers } order = Usual; // of two pieces that are swapped
    bool isShown = true;
    bool hasArrows = true; // of a rocket or helper
};

// A piece on its way through a portal dives into the entrance for a part of the way, then it comes up in the exit.
constexpr float divesUntil = 0.66f;
inline bool isPassing(const Cell& cell) {
    return cell.portal == Portal::Entrance && cell.state == State::Moving && cell.goesTo == cell.partner;
}
inline float passShare(const Cell& cell) { return float(std::max(std::abs(cell.dx), std::abs(cell.dy))) / cellLength; }

// The piece under the finger leans towards where it is dragged, before the board has decided anything.
struct Grip {
    Spot cell;                 // nowhere: none is held
    float right = 0, down = 0; // in cells
};

// What the pictures add to the board's own movements.
struct Acting {
    Grip grip;
    Grip pushed;                                       // the partner of a swap that came to nothing
    float age = 0;                                     // seconds
    float hint = 0;                                    // seconds since the hint began to show
    float shuffle = std::numeric_limits<float>::max(); // seconds since the colours were mixed
};

Look rideOf(const Board& board, const Places& places, Spot at); // of all that a belt carries along
Look lookOf(const Board& board, const Places& places, Spot at, const Acting& acting);
}
