// The way into the defense battle from the command line: the game itself has no door to it, and hires nobody.
#pragma once
#include "prelude.h"

namespace devtools {
bool hireEmployee(int row); // into the progress, unless he is there; false: employee.csv has no such row
void hireBattleTeam();      // all who have a weapon and are no work
void prepareBattle();       // the offline save gets the team, and this run goes from the town to the battles
int battleToGoOnWith();     // the first one that isn't won; after the last, the first again
std::string numberOfNextBattle();

inline bool townLeadsToBattles = false; // behind the button that starts puzzles otherwise
}
