/*
 * Neither mind here keeps a state: on each update the bomb searches round itself and commands a
 * boom for an opponent that it overlaps.
 */
#include "battle/behaviour/ai_bomb.h"
#include "battle/behaviour/move_component.h"

using namespace battle;

void vqAiNone::setAiState(vqAiState) { // its legs would carry it off by themselves
    if (vqMoveComponent* legs = owner().getMoveComponent())
        legs->stop();
}

void vqAiBomb::checkHitEnemyAndBoom() {
    vqDefaultObject& bomb = owner();
    const float range = bomb.getSkillData().damageRange;
    m_near.clear();
    registry().findBasisObjects(
        {.area = moved({-range, 0, range, range}, bomb.getPos()), .faction = bomb.getOpponents()}, m_near);
    // The first match ends the search, so an update commands one boom at most.
    for (const vqDefaultObject* other : m_near)
        if (bomb.isAttackableTarget(other) && bomb.isCollidedWith(other))
            return bomb.send(CMD_DO_BOOM, other->getUniqueId());
}
