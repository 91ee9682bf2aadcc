// What the newcomer buys, and how he uses it. He spends no more coins at once than he keeps.
#pragma once
#include "whole_run/hands.h"

namespace whole_run {
void findHearts(Hands& he);     // in their window: for a video, or for coins
bool buyLackingItem(Hands& he); // before a stage that he has lost more than once; false: he needs or affords none
void useHammer(Hands& he);      // among his last moves
void buyMoves(Hands& he);       // when little is missing
// These begin in the town.
void buyCheapestOutfit(Hands& he);
void useCells(Hands& he); // for a boost, if there are enough
void collectRents(Hands& he);
}
