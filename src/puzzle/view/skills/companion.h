#pragma once
#include "canvas/ref.h"
#include "puzzle/board/stage.h"

class vqSpineSprite;
namespace canvas {
class Node;
}

namespace puzzle {
struct Places;

// The player's character stands beside the board. He is glad of each gain, sad when the moves run
// out, and falls asleep when nobody plays.
class Companion {
public:
    Companion(canvas::Node& on, const Places& places, Character character);
    void rest(float dt); // the board rests
    void wake();
    void rejoice();
    void worry(bool on);                    // the moves have run out before the goals
    void follow(bool isReady, bool isAway); // each step; ready: for his skill
    void lift(bool on);                     // above a lesson's cover
    void cheer();                           // in the middle of the screen, from now on
    void withdraw();                        // out at the bottom: the board is the firework's

private:
    void stand();

    canvas::Weak<vqSpineSprite> m_figure;
    Character m_character;
    float m_idle = 0;
    bool m_isReady = false, m_isRejoicing = false, m_isCheering = false, m_isWorried = false;
};
}
