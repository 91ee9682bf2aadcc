/*
 * Replaces the straight step with a zigzag, a flutter or a hop. The bee flies in legs:
 * setNewTargetPos() picks a height and a slope, and updateMove() follows them until the height is
 * passed, then asks for the next leg. firstInit() must come before its first move, since it sets
 * the steepness and the first leg. The hop carries its vertical speed from frame to frame.
 */
#include "battle/behaviour/move_kinds.h"
#include "battle/behaviour/ai_base.h"
#include "engine/lib.h"

using namespace battle;

void vqMoveComponentBee::firstInit() {
    m_steepness = randomBetween(77, 83) * 0.01f;
    setNewTargetPos(true);
}

float vqMoveComponentBee::pickHeight(bool first) {
    constexpr int triesOnOneSide = 50;
    for (int tries = 1; tries <= 4 * triesOnOneSide; ++tries) {
        if (first)
            m_down = vqLib::isMatchProbability(50);
        const float height = owner().getSpawnPos().y + randomBetween(50, 100) * (m_down ? -1.f : 1.f);
        if (height > FIELD_HEIGHT.x)
            return height;
        // After 50 misses on one side the other is tried. On the first call the side is drawn anew
        // at each try anyway.
        if (tries % triesOnOneSide == 0)
            m_down = !m_down;
    }
    return FIELD_HEIGHT.x + 1; // it came from deep under the ground
}

void vqMoveComponentBee::setNewTargetPos(bool first) {
    constexpr float divesFrom = 150;
    const Vec2 pos = owner().getPos();
    const float forward = owner().getMoveDir().x;
    const vqAiBase* ai = owner().getAiBase();
    const bool hunts = !first && ai && ai->getAiState() == AI_STATE_MOVE;
    if (hunts)
        m_attackPos = ai->getCurrentValidAttackPos();
    // Heading right towards an attack position at x 800, the bee dives from 650 on; before that it
    // keeps zigzagging.
    const bool dives = hunts && hasPassed(pos.x, m_attackPos.x - std::copysign(divesFrom, forward), forward);
    m_targetY = dives ? m_attackPos.y : pickHeight(first);
    // The slope changes only the vertical part, so a steeper leg does not slow the way forward.
    m_flight = {forward, pos.y <= m_targetY ? m_steepness : -m_steepness};
    m_down = !m_down;
}

void vqMoveComponentBee::updateMove(float dt) {
    constexpr float aimsFrom = 100;
    const Vec2 pos = owner().getPos(), next = pos + m_flight * (getSpeed() * dt);
    if (m_flight.y >= 0 ? next.y > m_targetY : next.y < m_targetY)
        setNewTargetPos(false);
    // Comes after the choice of a leg and overrides it, so close to the attack position the bee
    // flies straight at it. The step of this frame was computed earlier; the new direction counts
    // from the next one.
    if (std::abs(m_attackPos.x - pos.x) < aimsFrom)
        m_flight = normalised(m_attackPos - pos);
    owner().setPos(next);
}

void vqMoveComponentFall::updateMove(float dt) {
    const float sway = randomBetween(80, 120) / 1000;
    owner().setPos(owner().getPos() + Vec2{sway * float(vqLib::getRandomSign()), -1} * (getSpeed() * dt));
}

// Members are initialised in the order of their declaration, so m_jumpSpeed must stay declared
// before m_speedY.
vqMoveComponentSpring::vqMoveComponentSpring()
    : m_jumpSpeed(randomBetween(500, 510))
    , m_speedY(m_jumpSpeed) {}

void vqMoveComponentSpring::move() {
    vqMoveComponent::move();
    owner().restartSpriteState("jump_up", true);
}

void vqMoveComponentSpring::updateMove(float dt) {
    // A jump at 500 rises about 156 units and peaks after 0.625 seconds.
    constexpr float gravity = 800;
    vqDefaultObject& unit = owner();
    m_speedY -= gravity * dt;
    Vec2 next = unit.getPos() + Vec2{getSpeed() * unit.getMoveDir().x, m_speedY} * dt;
    // Landing sets the full jump speed again instead of reversing the fall, so hops keep their
    // height at uneven frame times.
    if (next.y <= unit.getSpawnPos().y) {
        next.y = unit.getSpawnPos().y;
        m_speedY = m_jumpSpeed;
        unit.restartSpriteState("jump_up", true);
    }
    unit.setPos(next);
}
