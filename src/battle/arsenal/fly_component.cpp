/*
 * Moves its owner along an arc under gravity until it is back at the height it started from, then
 * deals the stored damage and removes itself.
 */
#include "battle/arsenal/fly_component.h"

using namespace battle;

void vqFlyComponent::init(Vec2 direction, float speed, float gravity, const vqDamageData& damage) {
    m_velocity = normalised(direction) * speed;
    m_gravity = gravity;
    m_damage = damage;
    m_landingY = owner().getPos().y;
    owner().setReceiveDamage(false);
    owner().send(CMD_FLY_AWAY_BEGIN);
}

void vqFlyComponent::update(float dt) {
    if (owner().hasDied())
        return;
    owner().setPos(owner().getPos() + m_velocity * dt);
    m_velocity.y -= m_gravity * dt;
    if (owner().getPos().y <= m_landingY)
        land();
}

void vqFlyComponent::land() {
    vqDefaultObject& unit = owner();
    // Must come before the damage below, which the unit would otherwise still be closed to.
    unit.setReceiveDamage(true);
    unit.setPos({unit.getPos().x, m_landingY});
    unit.send(CMD_FLY_AWAY_END);
    unit.send(CMD_ACTION_STATE_CHANGED);
    m_damage.hitPos = unit.getPos() + unit.getRandomHitPos();
    // The attacker is looked up by id only now, as it may have died during the flight.
    unit.setDamageAndGetDamageResult(registry().getAliveObject(m_damage.attackerId), m_damage);
    removeMeFromParents();
}
