// What the player remembers from one start of the game to the next. Each start is a process of its own, so that nothing
// but the game's files can carry progress over.
#pragma once
#include "canvas/json.h"
#include <set>

namespace whole_run {

struct Diary {
    int starts = 0, stage = 0, games = 0;
    int64_t clockMs = 0;
    bool isFinished = false;
    std::set<std::string> done, seen; // errands and screens
    canvas::Json belongings;          // when he closed the game

    static Diary read(const std::string& file); // an empty one, if there is none
    void write(const std::string& file) const;
};

canvas::Json belongingsOfPlayer(); // all that a new start has to find again
}
