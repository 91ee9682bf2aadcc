#include "puzzle/flow/lessons/lesson_hand.h"
#include "engine/spine_sprite.h"
#include "framework/kit/figures.h"

using namespace canvas;

namespace puzzle {
bool LessonHand::init(float scale) {
    m_figure = add(framework::makeFigure("Icn_Hand", "Icn_Hand", "Drag"));
    setScale(0.3f * scale);
    setVisible(false);
    updateEachStep();
    return true;
}

void LessonHand::drag(Vec2 from, Vec2 way) { show("Drag", from, way); }

void LessonHand::show(std::string_view state, Vec2 at, Vec2 way) {
    m_from = at;
    m_way = way;
    m_slid = 0;
    setPosition(at);
    setVisible(true);
    m_figure->setSpriteState(state, !drags());
    m_figure->resetAnimation();
}

void LessonHand::update(float dt) {
    if (!visible() || !drags() || !framework::hasPlayed(m_figure))
        return;
    m_slid += dt;
    if (m_slid < 1)
        setPosition(m_from + m_way * m_slid);
    else
        drag(m_from, m_way);
}
}
