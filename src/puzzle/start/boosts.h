#pragma once
#include "puzzle/start/sheet.h"

namespace framework {
struct BoostedOutfit;
}
namespace prestage {

// The upper left corner: the boost of the representative's outfit, and the cells that the next win brings. One that
// runs for another outfit is offered to be worn, and one that would help where the player's cells pay for it.
class Boosts : public Sheet {
public:
    static bool isOnStreak(canvas::Vec2 touch); // in the window's points

    bool init(int stage, bool isChallenge, Clicked clicked);
    void update(float dt) override;

private:
    void show();
    void offer();
    bool wouldHelp() const;
    void showProfile();
    void showSmartBoostEffect();
    void showClearBonusInfo();
    int m_stage = 0;
    bool m_isChallenge = false;
    int m_boost = -1; // that runs: its row among the rewards
    const framework::BoostedOutfit* m_leftBehind = nullptr;
};
}
