// Plays a stage with the finger, for the script's word `solve`, for tests and for measurements.
#pragma once
#include "canvas/pilot.h"
#include "puzzle/board/player/player.h"

namespace app {

enum class Solved { Cleared, Lost, Stuck }; // Stuck: there is no stage, or something keeps the finger from it

// Waits for a stage that is on its way. A puzzle is played until the banner of the clear or the offer of more moves
// comes: it follows a lesson, and else looks one move ahead, as `lumo-board --games` does; it uses no item of its own
// accord. A battle is played once its team stands.
// `look` is called before each step of a lesson and each move, with the board at rest.
Solved solve(canvas::Pilot& pilot, const canvas::Task& look = {}, int sight = puzzle::everyMove);
}
