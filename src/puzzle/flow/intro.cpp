#include "puzzle/flow/intro.h"
#include "framework/game.h"

namespace puzzle {
void Intro::update(float dt) {
    if (m_age == 0)
        vqGame::the().playSound("sound/UI_Puzzle_StageStart_Slide", "mp3");
    m_age += dt;
}

float Intro::raise() const {
    const float fallen = (std::exp2(m_age / 0.06f) - 1) / 270;
    return std::max(0.f, 1 - fallen);
}
}
