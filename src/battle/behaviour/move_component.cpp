/*
 * Moves a unit along its direction while it is set moving and may act. Subclasses that replace
 * only updateMove() keep both conditions.
 */
#include "battle/behaviour/move_component.h"

using namespace battle;

void vqMoveComponent::update(float dt) {
    if (m_moving && owner().isCanAction())
        updateMove(dt);
}

void vqMoveComponent::updateMove(float dt) {
    vqDefaultObject& unit = owner();
    const float speed = getSpeed();
    if (speed == 0)
        return;
    Vec2 step = unit.getMoveDir() * (speed * dt);
    if (unit.hasMoveType(vqGameDataUnit::Vertical))
        step.x = 0;
    unit.setPos(unit.getPos() + step);
    if (m_turnsSprite)
        unit.setSpriteAngle(toDegrees(updateAngle({}, step)));
}

// Mirrored for leftward travel: (3, 4) gives about -0.93, (-3, 4) gives 0.93. The clamp keeps
// rounding from pushing asin() out of its range.
float vqMoveComponent::updateAngle(Vec2 from, Vec2 to) {
    const Vec2 way = normalised(to - from);
    const float rise = std::asin(std::clamp(way.y, -1.f, 1.f));
    return way.x < 0 ? rise : -rise;
}
