// A finger without a plan. It aims at buttons and at the board often enough to get everywhere.
#pragma once
#include "canvas/menu.h"
#include "canvas/pilot.h"
#include <random>

namespace finger {

class RandomFinger {
public:
    RandomFinger(canvas::Pilot& pilot, uint64_t seed)
        : m_pilot(pilot)
        , m_chance(seed) {}

    std::string act(); // once; answers what it did
    void letGo();      // of all that it still holds

    // False: back keys and what is to be seen didn't bring it to a town whose buttons answer.
    bool goToTown();

private:
    int below(int count) { return int(m_chance() % unsigned(count)); }
    bool onceIn(int times) { return below(times) == 0; }
    canvas::Vec2 anywhere();
    canvas::Vec2 onAButton(); // mostly of what lies on top; anywhere, if there is none
    canvas::Vec2 somewhere() { return onceIn(2) ? onAButton() : anywhere(); }
    void tapAt(canvas::Vec2);

    void tapButton() { tapAt(onAButton()); }
    void tapAnywhere() { tapAt(anywhere()); }
    void tapTwice();
    void tapTwoButtonsAtOnce();
    void drag();
    void swipePiece();
    void pinch();
    void holdOrLetGo();
    void back();
    void turnWheel();
    void type();
    void jumpInTime();
    void wait();
    void playWell();
    void leaveStage();

    void tryAWayOut();
    bool isInLivelyTown();

    canvas::Pilot& m_pilot;
    std::mt19937 m_chance;
    bool m_isHolding = false;
    std::string m_aim; // of the last action
};

bool isAtTitle();
std::string whatIsInFront(); // the name of its class, as the compiler spells it
}
