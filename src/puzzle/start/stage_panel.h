#pragma once
#include "puzzle/start/sheet.h"

namespace prestage {

bool hasBoard(int stage); // both sheets of the stages know it

// The large board: which level it is, how hard, and what it asks for.
class StagePanel : public Sheet {
public:
    bool init(int stage, bool isChallenge, Clicked clicked); // of a stage that has a board
    void update(float dt) override;                          // the cat sits on it while her bonus is on
};

// In its place, for a stage that can't be played yet.
class LockedBoard : public Sheet {
public:
    bool init(Clicked clicked);
};
}
