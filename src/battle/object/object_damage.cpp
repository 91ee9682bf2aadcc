// How a hit on a vqDefaultObject becomes damage, and the ways in which one hurts many.
#include "battle/arsenal/fly_component.h"
#include "battle/behaviour/debuffs.h"
#include "battle/behaviour/game_object_skill.h"
#include "battle/object/default_object.h"
#include "battle/object/effects.h"
#include "battle/object/sprite_effect_object.h"
#include "battle/stage/life_fling_bag.h"
#include "canvas/app.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/string_helper.h"
#include "maps/game_map_stage.h"
#include "progress/save.h"

using namespace battle;

// --- one hit ---

vqDamageResult vqDefaultObject::setDamageAndGetDamageResult(const vqDefaultObject* attacker, const vqDamageData& data) {
    const float power = (attacker ? attacker->m_powerRatio + attacker->m_bonus.powerRatio : 1) * data.powerMultiplier;
    vqDamageResult result{.attackerPos = data.attackerPos, .hitPos = data.hitPos};
    float damage =
        m_bonus.receiveDamageValue + power * (data.damage * m_receiveDamageRatio) * (m_bonus.receiveDamageRatio + 1);
    result.critical = damage > 0 && vqLib::isMatchProbabilityFloat(data.criticalPercent);
    if (result.critical)
        damage *= CRITICAL_DAMAGE_RATIO;
    result.damage = damage > 0 && damage < 1 ? 1 : damage;

    const bool offScreen = m_faction == Enemy && stageMap().getScreenPosByMapPos(getPos()).x > canvas::app::window().x;
    if (offScreen) {
        result.damage /= 10;
        result.critical = false;
    }
    if (data.debuffType == vqDamageData::Heal)
        result.damage = -result.damage;
    else if (vqLib::isMatchProbabilityFloat(getDefenseProbability())) {
        vqLogger::the().log(vqLogger::Debug, "getDefenseProbability() = %f", getDefenseProbability());
        result.damage = 0;
        return result;
    }
    result.magicDamage = calMagicDamage(data);
    send(CMD_DAMAGE, result.damage, int(result.critical), result.attackerPos, result.hitPos, int(data.hitEffectFlag),
         int(data.spareFlag), power, attacker ? attacker->getUniqueId() : noId, data.weaponValue, data.magicType,
         result.magicDamage);

    if (result.critical && m_faction == Enemy)
        showEffect("effect_67", getCenterOnMap(), z() + 1)->setScale(data.smallBag ? 0.7f : 1);
    if (m_visibleToEnemy && !m_doingKnockback && !offScreen && m_receiveDamageRatio != 0 && result.magicDamage != 0 &&
        !m_boss)
        setSkillDebuff(data, result);
    return result;
}

float vqDefaultObject::calMagicDamage(const vqDamageData& data) {
    return data.magicType >= 0 && !vqLib::isMatchProbability(int(data.magicMissPercent)) ? data.magicDamage : 0;
}

void vqDefaultObject::setSkillDebuff(const vqDamageData& data, const vqDamageResult& result) {
    const float seconds = data.debuffDuration, stunPercent = 100 - m_data.stunResistPercent;
    if (stunPercent > 0 && m_faction == Enemy && m_receiveDamageRatio > 0 &&
        vqLib::isMatchProbabilityFloat(stunPercent * data.powerMultiplier))
        send(CMD_STUN, seconds > 0 ? seconds : default_stun_duration);

    switch (data.debuffType) {
    case vqDamageData::Fire: return send(CMD_FIRE, seconds, result.magicDamage, 1.f);
    case vqDamageData::LifeBag: return throwLifeBag(data, result);
    case vqDamageData::LifeBagAndFreeze: throwLifeBag(data, result); [[fallthrough]];
    case vqDamageData::Freeze: return send(CMD_FREEZE, seconds);
    case vqDamageData::Knockback:
        if (m_data.knockbackResistPercent < 100)
            send(CMD_HIT_REACTION, 100.f);
        return;
    case vqDamageData::Disable:
        if (!getDebuff(vqDebuff::ofAHit))
            addComponent<vqDebuffDisable>(vqDebuff::ofAHit).init(seconds, "effect_63", 1);
        return updateDebuffValue();
    }
}

void vqDefaultObject::throwLifeBag(const vqDamageData& data, const vqDamageResult& result) {
    const float health = std::max(1.f, result.damage * data.bagPercent * 0.01f * (data.smallBag ? 0.1f : 1));
    vqLifeFlingBag::make(stageMap(), result.hitPos, health, data.smallBag);
}

void vqDefaultObject::checkToPrisoner(const vqDamageData& data) {
    if (!m_boss && m_data.prisonerPercent > 0 && !vqSave::the().isMaxPrisonerSize() && getHealth() <= 0 &&
        vqLib::isMatchProbabilityFloat(data.prisonerPercent * m_data.prisonerPercent * 0.01f))
        send(CMD_TO_PRISONER);
}

void vqDefaultObject::flyAway(Vec2 direction, float speed, float gravity, const vqDamageData& damage) {
    if (!isExistGameComponent(vqFlyComponent::name))
        addComponent<vqFlyComponent>().init(direction, speed, gravity, damage);
}

// --- health ---

void vqDefaultObject::addHealth(float amount) {
    m_health = std::max(0.f, std::min(m_health + amount / healthFactor(), m_maxHealth));
}

void vqDefaultObject::addDamage(float amount) {
    addHealth(-amount);
    if (m_health <= 0)
        send(CMD_DEAD);
}

void vqDefaultObject::heal(float amount) {
    if (m_died)
        return;
    addHealth(amount);
    showDamage(-amount, getPos(), getCenterOnMap(), false);
    flash(*this, "effect_66", {0, 20}, onBodyHeight);
    if (m_tower)
        send(CMD_TOWER_HEALED);
    updateSpawnUnitStageData();
}

void vqDefaultObject::updateSpawnUnitStageData() {
    if (m_stageData)
        m_stageData->health = getHealth();
}

// --- many at once ---

void vqDefaultObject::sendDamageToTarget(vqDefaultObject* target, const vqDamageData& data,
                                         const vqDefaultObject* attacker, const Splash& splash, Hits& hits) {
    if (target) {
        hits.push_back({target, target->setDamageAndGetDamageResult(attacker, data)});
        if (splash.targetCount == 1)
            return;
    }
    Objects around;
    registry().findCloseBaseObjectList(
        {.area = Circle{data.hitPos, splash.range}, .faction = splash.faction, .maxCount = splash.targetCount},
        data.hitPos, around);
    std::erase_if(around, [&](auto* one) { return !isValidAttackLine(splash.attackLineType, splash.line, one); });
    sendDamageToTarget(target, around, data, splash.attacker, hits, splash.showBoom);
}

void vqDefaultObject::sendDamageToTarget(const vqDefaultObject* exclude, const Objects& targets,
                                         const vqDamageData& data, const vqDefaultObject* attacker, Hits& hits,
                                         bool showBoom) {
    vqDamageData each = data;
    for (vqDefaultObject* target : targets)
        if (target != exclude) {
            each.hitPos = target->getCenterOnMap();
            hits.push_back({target, target->setDamageAndGetDamageResult(attacker, each)});
        }
    if (showBoom)
        for (const vqSendDamageResult& hit : hits)
            flash(*hit.target, getBoomEffectByDamageType(data.magicType), hit.target->getCenterPos(), onBodyHeight);
}

void vqDefaultObject::killOpponentsIn(const vqRect<float>& box) {
    Objects inside;
    m_registry.findBasisObjects(
        {.area = box, .faction = getOpponents(), .needReceiveDamage = false, .needVisible = false}, inside);
    for (vqDefaultObject* opponent : inside)
        opponent->forceKill();
}

void vqDefaultObject::killFrontEnemiesForBerserk(bool wide) {
    constexpr float reach = 200, wideReach = 960;
    const float height = 2 * stageMap().getScreenSize().y;
    killOpponentsIn(moved({-reach, -height, wide ? wideReach : reach, height}, getPos()));
}

void vqDefaultObject::killBehindMe() {
    const Vec2 far = stageMap().getScreenSize() * 2;
    killOpponentsIn(moved({-far.x, -far.y, 0, far.y}, getPos()));
}

void battle::doAdditionalAction(const std::string& action, const Hits& hits) {
    if (action.empty())
        return;
    const std::vector<std::string> words = vqLib::Tokenize(action, ";");
    const float seconds = words.size() >= 2 ? vqStringHelper::parseFloat(words[1]) : 0;
    if (words[0] != "debuff_stun" || !(seconds > 0))
        return complain("there is no additional action " + action);
    for (const vqSendDamageResult& hit : hits)
        if (hit.target)
            hit.target->send(CMD_STUN, seconds);
}

// --- bombs ---

void vqDefaultObject::boom(int64_t targetId) {
    if (vqDefaultObject* target = m_registry.getAliveObject(targetId))
        return boomForce(target, false);
    send(CMD_DEAD);
    battle::doAdditionalAction(getSkillData().additional, {});
}

void vqDefaultObject::boomForce(vqDefaultObject* target, bool ownFaction) {
    if (!m_skill)
        return;
    vqDamageData damage = m_skill->makeDamageData(target);
    damage.hitPos = getPos();
    Hits hits;
    sendDamageToTarget(target, damage, this,
                       {.faction = ownFaction ? vqFactionForSearch{m_faction} : m_skill->getTargetFaction(),
                        .range = getSkillData().damageRange,
                        .targetCount = getSkillData().damageTargetCount,
                        .attackLineType = m_data.attackLineType,
                        .line = m_line,
                        .attacker = this},
                       hits);
    explode(target);
    m_skill->doAdditionalAction(hits);
}

void vqDefaultObject::boom(const vqRect<float>& box) {
    if (!m_skill)
        return;
    Objects inside;
    m_registry.findBasisObjects({.area = box, .faction = m_skill->getTargetFaction()}, inside);
    Hits hits;
    sendDamageToTarget(nullptr, inside, m_skill->makeDamageData(nullptr), this, hits);
    explode(nullptr);
}

void vqDefaultObject::explode(const vqDefaultObject* above) {
    m_skill->playAttackSound();
    if (const std::string& effect = getSkillData().skillEffect; !effect.empty())
        showEffect(effect, getPos(), above ? above->z() + 1 : wideEffectHeight, m_seeDir.x > 0);
    send(CMD_DEAD);
}
