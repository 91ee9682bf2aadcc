/*
 * Carries an object straight to a goal, one step a frame. A throw takes the unit's actions,
 * visibility and walking away at the start, gives them back at the goal and then removes its own
 * component. The other mover gains speed on the way and may take its object away on arrival.
 */
#include "battle/behaviour/carriers.h"
#include "battle/behaviour/move_component.h"

using namespace battle;

void vqThrowWorkComponent::initThrow(Vec2 goal, float speed) {
    m_goal = goal;
    m_speed = speed;
    setFlying(true);
}

void vqThrowWorkComponent::setFlying(bool on) {
    owner().setCanAction(!on);
    owner().setVisibleToEnemy(!on);
    if (vqMoveComponent* legs = owner().getMoveComponent())
        on ? legs->stop() : legs->move();
}

void vqThrowWorkComponent::update(float dt) {
    const Vec2 pos = owner().getPos(), way = m_goal - pos;
    // A step that would reach or pass the goal becomes the goal itself: at speed 300 and dt 0.1,
    // the last 30 units are one jump.
    if (way.length() > m_speed * dt)
        return owner().setPos(pos + normalised(way) * (m_speed * dt));
    owner().setPos(m_goal);
    setFlying(false);
    removeMeFromParents();
}

void vqMoveToComponent::init(Vec2 goal, float speed, float acceleration, bool removeOwnerOnArrival) {
    m_goal = goal;
    m_speed = speed;
    m_acceleration = acceleration;
    m_removesOwner = removeOwnerOnArrival;
}

void vqMoveToComponent::update(float dt) {
    constexpr float nearEnough = 20;
    vqObject& object = *getParents();
    const Vec2 way = m_goal - object.getPos();
    if (way.length() > nearEnough) {
        object.setPos(object.getPos() + normalised(way) * (m_speed * dt));
        m_speed += m_acceleration * dt;
    } else if (m_removesOwner)
        removeParents();
}
