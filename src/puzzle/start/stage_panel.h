#pragma once
#include "puzzle/start/sheet.h"

namespace prestage {

bool hasBoard(int stage); // both sheets of the stages know it
bool isBeyondLast(int stage);
bool isFarewellDue(); // all stages are cleared, and a gift waits for it

// The large board: which level it is, how hard, and what it asks for.
class StagePanel : public Sheet {
public:
    bool init(int stage, bool isChallenge, Clicked clicked); // of a stage that has a board
    void update(float dt) override;                          // the cat sits on it while her bonus is on
};

// In its place, for who has cleared them all: a farewell, with the gift that waits among the achievements.
class LockedBoard : public Sheet {
public:
    bool init(Clicked clicked);
    void update(float dt) override;

private:
    void layFoot();

    framework::Widgets m_foot; // apart from the others: it may have the close button's number
    bool m_hasGift = false;
};
}
