#pragma once
#include "puzzle/start/sheet.h"

namespace prestage {

// The upper left corner: the boost of the representative's outfit, and the cells that the next win brings.
class Boosts : public Sheet {
public:
    static constexpr int firstStreakStage = 1021;
    static bool isOnStreak(canvas::Vec2 touch); // in the window's points

    bool init(int stage, bool isChallenge);
    void update(float dt) override; // the boost's clock, until it has run out

private:
    void showProfile();
    void showSmartBoostEffect();
    void showClearBonusInfo();
    int m_boost = -1; // its row among the rewards
};
}
