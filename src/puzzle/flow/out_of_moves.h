#pragma once
#include "canvas/node.h"

class vqLayerPuzzle;

namespace puzzle {
int priceOfMoves(int boughtBefore); // of five more, in coins; it rises with each purchase in a stage

// The ways on from a stage whose moves are used up before all goals are met.
struct WaysOn {
    canvas::Task playOn; // with the moves that were bought
    canvas::Task leave;
    // In a hot time who gives up gets coins and keeps his streak: at once, so that he may close the game at his coins.
    canvas::Task leaveWithBonus, keepStreak;
};

// Who gives up may also start again at once. The streak is named if it would end.
void offerMoves(vqLayerPuzzle& layer, int streak, WaysOn ways);
}
