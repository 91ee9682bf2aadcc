// What a player brings into a stage: items chosen before it, and what his outfit can do.
#pragma once
#include "puzzle/board/start_specials.h"

namespace puzzle {
struct Luggage {
    bool potato = false, drink = false, watch = false, isWatchFromVideo = false;
    int moreMoves = 0; // of the watch
    StartSpecials specials;
    int helps = 0; // for the log server: 1 coins for a failure, 2 the cat
};
Luggage luggageFor(int stage); // until the entry fee is taken
void unpack(Stage& stage);     // into a stage whose index is known

int slotOf(Item::Kind kind); // among the player's assets
}
