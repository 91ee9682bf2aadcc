/*
 * Scales the parent node there and back over twice the duration, then makes it leave.
 */
#include "battle/arsenal/action_laser_effect.h"
#include "battle/object/field.h"

void vqActionLaserEffect::initEffect(float duration, canvas::Vec2 startScale, canvas::Vec2 endScale) {
    m_duration = duration;
    m_start = startScale;
    m_end = endScale;
    m_age = 0;
    updateEachStep();
}

void vqActionLaserEffect::update(float dt) {
    if (battle::hasReached(m_age += dt, 2 * m_duration))
        return parent()->leave();
    // Runs 0, 1, 0: with a duration of 2, ages 1, 2 and 3 give 0.5, 1 and 0.5.
    const float share = 1 - std::abs(m_age / m_duration - 1);
    parent()->setScale(m_start + (m_end - m_start) * share);
}
