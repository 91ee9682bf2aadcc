/*
 * Runs an object's attack as a cycle: wait out an interval, cast, strike at given animation
 * frames, wait again. update() advances the cycle, castSkill() starts a cast from outside, and
 * setAiState() suspends or restarts the waiting; they change state through setSkillState(), which
 * resets the clocks and flags. The strike itself is the subclass's doSendDamage(), for which
 * sendDamageToTarget() deals the damage, records the victims and shows effects. The remaining
 * methods judge who can be struck and where the owner should stand.
 */
#include "battle/behaviour/game_object_skill.h"
#include "battle/behaviour/ai_base.h"
#include "battle/object/effects.h"

using namespace battle;
using Unit = vqGameDataUnit;

void vqGameObjectSkill::setSkillType(int weaponKind) {
    m_type = weaponKind;
    // Overrides what a subclass constructor asked for, so this has to be called after
    // construction.
    if (m_owner.hasMoveType(Unit::Fall))
        m_needsAttackPos = false;
}

// --- waiting and casting ---

void vqGameObjectSkill::setSkillState(State state) {
    // Even a change to the same state restarts the clock. Suspended keeps a finished wait, but the
    // return to Waiting clears it, so the owner waits a full interval again.
    m_state = state;
    m_waited = 0;
    if (state != Suspended)
        m_endWaiting = false;
    if (state == Casting) {
        m_hits = 0;
        m_endCasting = false;
    }
}

// Knockback, hit and landing break off a cast without raising m_endCasting. The attack, fall and
// underground states leave a running cast alone.
void vqGameObjectSkill::setAiState(int state) {
    switch (state) {
    case AI_STATE_KNOCKBACK:
    case AI_STATE_HIT:
    case AI_STATE_LANDING: return setSkillState(Suspended);
    case AI_STATE_ATTACK:
    case AI_STATE_ATTACK_WAITING:
    case AI_STATE_FALL:
    case AI_STATE_UNDER_GROUND: return;
    default: return setSkillState(Waiting);
    }
}

void vqGameObjectSkill::update(float dt) {
    if (m_state == Casting)
        updateSkillCast();
    else if (m_state == Waiting && !m_endWaiting)
        m_endWaiting = tick(m_waited, dt, m_owner.getGameObjectSkillInterval(m_firstAttack));
}

void vqGameObjectSkill::castSkill(int64_t targetId) {
    m_targetId = targetId;
    m_owner.restartSpriteState(m_owner.getGameObjectSkillAttackSpriteState(), false);
    setSkillState(Casting);
}

// One update deals at most one hit. With attack frames 5 and 9 and a jump from frame 4 to 10, the
// two hits land in two successive updates. After the last hit the cast lasts until the animation
// ends; without attack frames it ends at once.
void vqGameObjectSkill::updateSkillCast() {
    const std::vector<int>& frames = data().attackFrames;
    if (!isExistAttackableEnemy())
        m_owner.send(CMD_ENEMY_NOT_EXIST);
    else if (m_hits < frames.size()) {
        if (m_owner.getFrameId() >= frames[m_hits])
            doSkill();
    } else if (frames.empty() || m_owner.isEndAnimation()) {
        // Stays true through the waiting, until the next cast clears it.
        m_endCasting = true;
        setSkillState(Waiting);
    }
}

void vqGameObjectSkill::doSkill() {
    // Counted before the death check, so a dead owner uses up the frame without striking.
    const int hitIndex = int(m_hits++);
    if (m_owner.hasDied())
        return;
    // The target is looked up by its id at each hit, so no pointer is kept between frames.
    doSendDamage(getTarget(), hitIndex);
    playAttackSound();
    m_firstAttack = false;
}

// --- targets ---

const Objects& vqGameObjectSkill::attackable() const {
    return m_owner.getAttackableEnemy(data().rangeType, data().targetType, true);
}

bool vqGameObjectSkill::isValidAttackTarget(const vqDefaultObject* target) const {
    if (target == &m_owner || !m_owner.isAttackableTarget(target))
        return false;
    // A skill that requires knockback takes only targets that can be pushed; with a requirement of
    // 0 or less, being attackable is enough.
    return data().knockbackRequirement <= 0 ||
           (target->isReceiveDamage() && !target->isBoss() && target->getGameObjectData().knockbackDistance > 0 &&
            target->getMoveSpeed() > 0);
}

bool vqGameObjectSkill::isCanAttack(const vqDefaultObject* target) const {
    return isValidAttackTarget(target) && getMinAttackDistance(*target) <= data().skillRange;
}

// A fire point 30 ahead, an edge distance of 50 and a half body of 20 make 100, which
// isCanAttack() accepts from a skillRange of 100 upwards.
float vqGameObjectSkill::getMinAttackDistance(const vqDefaultObject& target) const {
    return m_owner.getFirePos().x - m_owner.getPos().x + m_owner.getDistanceFromEdge(&target) +
           m_owner.getBodyHalfSize(&target);
}

// --- where to stand ---

Vec2 vqGameObjectSkill::getValidAttackPos(const vqDefaultObject& target) {
    return target.getPos() + target.getBottomPos();
}

Vec2 vqGameObjectSkill::getCommonValidAttackPos(const vqDefaultObject& target, float minPercent, float maxPercent,
                                                bool airHeight) {
    const Vec2 own = m_owner.getPos();
    if (m_owner.hasMoveType(Unit::Noop))
        return own;
    const float halfOfTarget = target.getBodyHalfSize(&m_owner), arm = std::abs(m_owner.getFirePos().x - own.x);
    const float wanted = (halfOfTarget + arm + data().skillRange) * randomBetween(minPercent, maxPercent) * 0.01f;
    // At least half the target's body, at most the present distance. Half body 20, arm 30 and
    // range 100 make 150; at 80 percent the owner stops 120 away, so for a target at x 500 it
    // comes from the left to 380.
    const float reach = std::min(std::max(wanted, halfOfTarget), getMinAttackDistance(target)), x = target.getPos().x;
    Vec2 place{own.x <= x ? std::max(x - reach, own.x) : std::min(x + reach, own.x), // it never steps back
               pickAttackHeight(target, airHeight)};
    // A line changer keeps its height unless the target, not being a tower, is on another line.
    // The owner's line is then switched at once, before it has walked there.
    if (m_owner.hasMoveType(Unit::LineChange)) {
        const bool changes = !target.isTower() && target.getCurrentLine() != m_owner.getCurrentLine();
        place.y = changes ? target.getPos().y : own.y;
        if (changes)
            m_owner.setCurrentLine(target.getCurrentLine());
    }
    // Comes after the line change, which therefore holds even when the unit stays where it is.
    return m_owner.isUnit() && isCanAttack(&target) ? own : place;
}

float vqGameObjectSkill::pickAttackHeight(const vqDefaultObject& target, bool airHeight) const {
    constexpr float longArm = 80;
    const Vec2 arm = m_owner.getFirePos() - m_owner.getPos();
    const float foot = target.getPos().y + target.getBottomPos().y;
    const bool walks = m_owner.hasMoveType(Unit::Ground);
    if (m_owner.hasMoveType(Unit::Horizontal))
        return m_owner.getPos().y;
    if (m_owner.hasMoveType(Unit::Fly) || airHeight) {
        // Subtracting the arm's height brings the fire point, not the owner's origin, level with
        // the target. Target at 200, arm 40 and head 100 give 160 to 240, before the ground
        // limits.
        const float level = target.getPos().y - arm.y, high = level + target.getHeadPos().y * 0.8f;
        return randomBetween(std::max({FIELD_HEIGHT.x, level, foot}), walks ? std::min(high, FIELD_HEIGHT.y) : high);
    }
    const float slack = std::abs(arm.x) >= longArm ? 50 : 25;
    // With the foot at 100 and an arm 10 high, a walker gets 100 to 115, or up to 140 with a long
    // arm, if the field reaches that high.
    return walks ? randomBetween(std::max(foot - arm.y, foot), std::min(FIELD_HEIGHT.y, slack + foot - arm.y)) : foot;
}

// --- hits ---

vqDamageData vqGameObjectSkill::makeDamageData(const vqDefaultObject* target) const {
    return {.attackerId = m_owner.getUniqueId(),
            .damage = m_owner.getAttack(),
            .attackerPos = m_owner.getPos(),
            .hitPos = target ? target->getPos() + target->getRandomHitPos() : Vec2{},
            .debuffType = data().debuffType,
            .magicType = data().magicType,
            .magicDamage = data().magicDamage,
            .debuffDuration = data().debuffDuration,
            .magicMissPercent = data().magicMissPercent};
}

Hits vqGameObjectSkill::sendDamageToTarget(const Objects& targets, std::optional<Vec2> hitPos, bool effectPerTarget,
                                           std::optional<int> z) {
    vqDamageData damage = makeDamageData(nullptr);
    damage.hitPos = hitPos.value_or(damage.hitPos);
    Hits hits;
    vqDefaultObject::sendDamageToTarget(nullptr, targets, damage, &m_owner, hits);
    // The list is renewed on every strike, so it empties when nobody was hit.
    m_owner.resetCurrentAttackTarget();
    for (const vqSendDamageResult& hit : hits)
        m_owner.addCurrentAttackTarget(hit.target->getUniqueId());
    // Runs before the early return, so a skill without an effect still gets its additional action.
    doAdditionalAction(hits);
    if (hits.empty() || data().skillEffect.empty())
        return hits;

    const auto show = [&](Vec2 place, const vqDefaultObject& above) {
        showEffect(data().skillEffect, place, z.value_or(above.z() + 1), m_owner.getSeeDir().x > 0);
    };
    if (effectPerTarget)
        for (const vqSendDamageResult& hit : hits)
            show(hit.target->getCenterOnMap(), *hit.target);
    else
        show(damage.hitPos, m_owner);
    playAttackSound();
    return hits;
}

// Strikes outside the cycle: state, hit count and m_firstAttack are not touched here.
void vqGameObjectSkill::attackTarget(vqDefaultObject* target) {
    if (doSendDamage(target, 0))
        playAttackSound();
}

void vqGameObjectSkill::doAdditionalAction(const Hits& hits) const {
    battle::doAdditionalAction(data().additional, hits);
}
