#pragma once
#include "canvas/node.h"

class vqLayerPuzzle;

namespace puzzle {
int priceOfMoves(int boughtBefore); // of five more, in coins; it rises with each purchase in a stage

// The ways on from a stage whose moves are used up before all goals are met.
struct WaysOn {
    canvas::Task playOn;                // with the moves that were bought
    canvas::Task leave, leaveWithBonus; // in a hot time there is one, and
    canvas::Task keepStreak;            // it goes on, also for who closes the game at his coins
};

// Who gives up may also start again at once. The streak is named if it would end.
void offerMoves(vqLayerPuzzle& layer, int streak, WaysOn ways);
}
