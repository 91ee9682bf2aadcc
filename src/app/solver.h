// Plays a puzzle stage with the finger, for the script's word `solve`, for tests and for measurements.
#pragma once
#include "canvas/pilot.h"

namespace app {

enum class Solved { Cleared, OutOfMoves, Stuck }; // Stuck: there is no stage, or something keeps the finger from it

// Waits for a stage that is on its way, and plays it until the banner of the clear or the offer of more moves comes. It
// follows a lesson, and else looks one move ahead, as `lumo-board --games` does; it uses no item of its own accord.
// `look` is called before each step of a lesson and each move, with the board at rest.
Solved solve(canvas::Pilot& pilot, const canvas::Task& look = {});
}
