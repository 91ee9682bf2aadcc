/*
 * Two attacks on the shared cycle. Melee strikes everyone attackable at once, whatever target the
 * cast was given, while the bomb only chooses where to fly or walk.
 */
#include "battle/behaviour/game_object_skill_kinds.h"

using namespace battle;

vqGameObjectSkillMelee::vqGameObjectSkillMelee(vqDefaultObject& owner)
    : vqGameObjectSkill(owner) {
    setNeedToMoveAttackPos(true);
}

bool vqGameObjectSkillMelee::isCanAttack(const vqDefaultObject* target) const {
    // Contact is enough, without the base's checks of validity and range.
    return m_owner.isCollidedWith(target) || vqGameObjectSkill::isCanAttack(target);
}

Vec2 vqGameObjectSkillMelee::getValidAttackPos(const vqDefaultObject& target) {
    return getCommonValidAttackPos(target, 80, 100, false);
}

bool vqGameObjectSkillMelee::doSendDamage(vqDefaultObject*, int) {
    // Copied, as attackable() returns a reference to a list that might change during the strike.
    if (const Objects targets = attackable(); !targets.empty())
        sendDamageToTarget(targets, m_owner.getFirePos());
    return true;
}

Vec2 vqGameObjectSkillBomb::getValidAttackPos(const vqDefaultObject& target) {
    const Vec2 pos = target.getPos();
    if (!m_owner.hasMoveType(vqGameDataUnit::Fly))
        return pos;
    // A flyer aims into the body: at 200 with head height 100, between 230 and 280.
    const float height = target.getHeadPos().y;
    return {pos.x, randomBetween(pos.y + height * 0.3f, pos.y + height * 0.8f)};
}
