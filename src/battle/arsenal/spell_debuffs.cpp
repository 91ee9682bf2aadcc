#include "battle/arsenal/spell_debuffs.h"
#include "engine/lib.h"
#include "framework/kit/node_helpers.h"

using namespace battle;

void vqDebuffSummon::initDebuffSummon(Vec2 goal, float duration, float damagePerTick, float tickInterval) {
    constexpr float firstSpeed = 350;
    init(duration, "effect_63", 1);
    m_goal = goal;
    m_damage = damagePerTick;
    m_interval = tickInterval;
    m_timer = 0;
    owner().send(CMD_HIT_REACTION, 0.f);
    m_velocity = normalised(goal - owner().getPos()) * firstSpeed;
    m_pulling = true;
}

void vqDebuffSummon::update(float dt) {
    if (tick(m_timer, dt, m_interval))
        hurt(m_damage);
    if (m_pulling)
        pull(dt);
    vqDebuff::update(dt);
}

void vqDebuffSummon::pull(float dt) {
    constexpr float acceleration = 300;
    vqDefaultObject& unit = owner();
    const Vec2 pos = unit.getPos() + m_velocity * dt;
    unit.setPos(pos);
    unit.updateDrawPriority(false);
    m_velocity += normalised(m_velocity) * (acceleration * dt);
    if (!hasPassed(pos.x, m_goal.x, m_velocity.x) && !hasPassed(pos.y, m_goal.y, m_velocity.y))
        return;
    m_pulling = false;
    unit.setCanAction(false);
    unit.send(CMD_ACTION_STATE_CHANGED);
}

void vqDebuffSummon::end() {
    owner().send(CMD_ACTION_STATE_CHANGED); // it may act again since its debuffs were counted anew
    owner().send(CMD_HIT_REACTION, 100.f);
    vqDebuff::end();
}

void vqDebuffBlackHole::init(float duration, std::string_view sprite, float spriteScale) {
    vqDebuff::init(duration, sprite, spriteScale);
    bonus.canAction = false;
}

void vqDebuffBlackHole::initRotationToBlackHole(Vec2 centre) {
    m_centre = centre;
    m_startY = owner().getPos().y;
    initFirstRad();
}

void vqDebuffBlackHole::resetNewNcpPos() {
    const float way = randomBetween(15, 30);
    owner().setPos(m_centre + Vec2{float(vqLib::getRandomSign()), float(vqLib::getRandomSign())} * way);
}

void vqDebuffBlackHole::initFirstRad() {
    constexpr float tightest = 22;
    if (owner().getPos() == m_centre)
        resetNewNcpPos();
    m_radius = (owner().getPos() - m_centre).length();
    if (m_radius < tightest)
        m_radius = randomBetween(220, 300) * 0.1f;
    m_orbit = toDegrees(getAngleRad(m_centre, owner().getPos()));
}

void vqDebuffBlackHole::update(float dt) {
    constexpr float orbitSpeed = 288, spinSpeed = 180, swallowedWithin = 10;
    vqDebuff::update(dt);
    if (hasEnded())
        return;
    if (m_radius < swallowedWithin)
        return owner().setSpriteAngle(m_spin = std::fmod(m_spin - spinSpeed * dt, 360.f));
    const float angle = -toRadians(m_orbit);
    owner().setPos(m_centre + Vec2{std::cos(angle), std::sin(angle)} * m_radius);
    m_orbit = std::fmod(m_orbit - orbitSpeed * dt, 360.f);
    m_radius -= m_radius * 0.1f * dt;
}

void vqDebuffBlackHole::end() {
    owner().setPos({owner().getPos().x, m_startY.value_or(owner().getPos().y)});
    owner().setSpriteAngle(0);
    vqDebuff::end();
}
