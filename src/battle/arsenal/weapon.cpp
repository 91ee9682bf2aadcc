#include "battle/arsenal/weapon.h"
#include "battle/behaviour/ai_base.h"
#include "battle/object/effects.h"
#include "battle/stage/drop_item.h"
#include "battle/stage/stage_progress_defense.h"
#include "engine/logger.h"
#include "framework/kit/buttons.h"
#include "framework/kit/texts.h"
#include "maps/game_map_stage.h"
#include "progress/save.h"

using namespace battle;

namespace {
Objects underTheFinger(Vec2 pos, vqFactionForSearch faction) {
    Objects found;
    registry().findCloseBaseObjectList({.area = Circle{pos, DEFAULT_FINGER_RADIUS}, .faction = faction}, pos, found);
    return found;
}
}

void vqWeapon::initWeapon(const vqWeaponData& data, vqDefaultObject& owner) {
    m_data = data;
    m_owner = &owner;
    m_cooltime = 0;
}

void vqWeapon::update(float dt) {
    if (m_stopped)
        return;
    m_cooltime = hasRunOut(m_cooltime - dt) ? 0 : m_cooltime - dt;
    if (m_data.autoAttack && m_firing && isTowerReady() && isCanFire(true, true))
        clickAction(m_aim);
    updateForHero();
}

void vqWeapon::updateForHero() {
    vqVwSprite* hero = m_heroPosePending ? m_owner->getDefaultObjectSprite(vqDefaultObject::TowerHeroSprite) : nullptr;
    if (!hero || !isTowerReady() || !hero->isEndAnimation())
        return;
    hero->setSpriteState("wait");
    m_heroPosePending = false;
}

bool vqWeapon::isCanFire(bool checkAmmo, bool checkCooldown) const {
    return !(checkCooldown && m_cooltime > 0) && !(g_isUseAmmo && checkAmmo && m_data.requiredAmmo > 0);
}

bool vqWeapon::isTowerReady() const { return !m_owner->hasDied() && !m_owner->isBerserk() && !rules().isEndStage(); }

// --- the finger ---

Vec2 vqWeapon::placeOf(const canvas::Touch& touch) const {
    const vqGameMapStage& map = stageMap();
    const Vec2 place = map.getMapPosByTouch(touch);
    return m_owner->isMirrorTouchEnabled() ? map.getScreenSize() + Vec2{0, FIELD_HEIGHT.x - map.position().y} - place
                                           : place;
}

void vqWeapon::onTouchBegan(const canvas::Touch& touch) {
    if (!isTowerReady())
        return;
    const Vec2 place = placeOf(touch);
    touchObjects(place);
    if (vqSave::the().isAutoAttack())
        return;
    m_firing = true;
    m_aim = place;
    if (!isCanFire(true, true))
        return;
    g_useMainWeapon = true;
    clickAction(m_aim);
}

void vqWeapon::onTouchMoved(const canvas::Touch& touch) {
    if (vqSave::the().isAutoAttack())
        return;
    vqLogger::the().log(vqLogger::Debug, "vqWeapon::onTouchMoved");
    m_aim = placeOf(touch);
    m_firing = true;
}

void vqWeapon::onTouchEnded(const canvas::Touch& touch) {
    if (vqSave::the().isAutoAttack())
        return;
    m_aim = placeOf(touch);
    m_firing = false;
}

void vqWeapon::touchObjects(Vec2 pos) {
    for (vqDefaultObject* object : underTheFinger(pos, {})) {
        const vqAiBase* ai = object->getAiBase();
        if (ai && ai->getTouchMeCount() < object->getGameObjectData().touchCount) {
            object->send(CMD_TOUCH);
            return flash(stageMap(), "effect_79", pos, wideEffectHeight);
        }
    }
}

void vqWeapon::clickAction(Vec2 pos) {
    const Objects touched = underTheFinger(pos, getTargetFaction());
    const auto target = std::ranges::find(touched, false, &vqDefaultObject::isTouchDisabled);
    if (touched.empty() || target != touched.end())
        doFire(touched.empty() ? nullptr : *target, pos);
}

bool vqWeapon::eatItem(Vec2 pos) {
    vqDropItem* item = registry().findItem(pos, DEFAULT_FINGER_RADIUS);
    if (item)
        item->eatItem();
    return item;
}

bool vqWeapon::hitTouchableObject(Vec2 pos) {
    vqObject* object = registry().findTouchableObject(pos, DEFAULT_FINGER_RADIUS);
    if (object) {
        object->setMessage(command(CMD_TOUCH));
        flash(stageMap(), "effect_29", pos, wideEffectHeight);
    }
    return object;
}

// --- shots ---

void vqWeapon::doFire(vqDefaultObject* target, Vec2 pos) {
    doSendDamage(target, pos);
    playSound(m_data.fireSound);
    if (m_usesCooltime)
        useCooltime();
}

void vqWeapon::castAt(Vec2 pos) {
    if (isCanFire(true, true))
        doFire(nullptr, pos);
}

void vqWeapon::attackEnemy(Vec2 pos, vqDefaultObject* target, bool direct) {
    direct ? doSendDamage(target, pos) : doFire(target, pos);
}

void vqWeapon::doSendDamage(vqDefaultObject* target, Vec2 pos) {
    sendDamageToTarget(target, pos);
    showUseEffect(pos);
}

Hits vqWeapon::sendDamageToTarget(vqDefaultObject* target, Vec2 pos) {
    Hits hits;
    vqDefaultObject::sendDamageToTarget(target, makeDamageData(pos), m_owner,
                                        {.faction = getTargetFaction(),
                                         .range = skill().damageRange,
                                         .targetCount = skill().damageTargetCount,
                                         .attackLineType = m_owner->getGameObjectData().attackLineType,
                                         .line = m_owner->getCurrentLine()},
                                        hits);
    return hits;
}

vqDamageData vqWeapon::plainDamage(Vec2 pos) const {
    return {.damage = m_data.getDamage(), .attackerPos = pos, .hitPos = pos, .weaponValue = m_data.weaponValue};
}

float vqWeapon::prisonerRatio() const { return rules().isFirstPlay() ? 1 : second_prisoner_ratio; }

vqDamageData vqWeapon::makeDamageData(Vec2 pos) const {
    vqDamageData damage = plainDamage(pos);
    damage.debuffType = skill().debuffType;
    damage.magicMissPercent = damage.debuffType ? 100 : 0;
    damage.debuffDuration = m_data.getDebuffDuration();
    damage.prisonerPercent =
        (m_data.prisonerPercent + (m_data.kind == "prison" ? m_data.extraChance : 0)) * prisonerRatio();
    return damage;
}

void vqWeapon::showUseEffect(Vec2 pos) {
    if (!m_data.useEffect.empty())
        showEffect(m_data.useEffect, pos, weaponEffectHeight);
}

// --- its icon ---

canvas::Ptr<canvas::Node> makeWeaponIcon(const vqWeaponData& data, int level, int count, bool showLevel, bool grey) {
    constexpr int onTop = 10;
    const auto icon = makeSprite(data.icon);
    if (!icon)
        return nullptr;
    if (grey)
        makeGrey(*icon);
    if (showLevel) {
        canvas::Node* badge = addSprite(*icon, "ui_old/ui_12", {4, 102}, onTop, {0, 1});
        canvas::Node* digits = badge->add(canvas::DigitText::of(std::to_string(level), "ui/num_3.png", {20, 22}, '0'));
        digits->setAnchor({1, 0.5f});
        digits->setPosition({80, 13});
    }
    if (count >= 0) {
        const std::string text = std::to_string(count);
        canvas::Node* digits = icon->add(canvas::DigitText::of(text, "ui/num_0.png", {20, 23}, '0'), onTop);
        digits->setAnchor({1, 0});
        digits->setPosition({102, 7});
        digits->setScale(getLabelScale(text, 20, 63));
        if (grey) {
            digits->setColor({150, 150, 150});
            makeGrey(*digits);
        }
    }
    return icon;
}
