#include "battle/arsenal/weapon_ammo.h"
#include "battle/arsenal/projectile_active.h"
#include "battle/object/effects.h"
#include "battle/object/sprite_effect_object.h"
#include "engine/lib.h"
#include "maps/game_map_stage.h"

using namespace battle;

vqProjectileData battle::projectileOf(const vqGameObjectSkillData& skill) {
    vqProjectileData shot;
    shot.sprite = skill.projectileId;
    shot.boomEffect = skill.skillEffect;
    shot.boomSound = skill.projectileBoomSound;
    shot.hitHalfSize = 10;
    shot.speed = skill.projectileSpeed;
    shot.damageRange = int(skill.damageRange);
    shot.damageTargetCount = skill.damageTargetCount;
    shot.firstAngle = skill.projectileFirstAngle;
    return shot;
}

void vqWeaponAmmo::reserveShot(float delay, int64_t objectId) { m_reserved.push_back({delay, objectId}); }

void vqWeaponAmmo::update(float dt) {
    vqWeapon::update(dt);
    for (Reserved& shot : m_reserved)
        if (vqDefaultObject* object =
                hasRunOut(shot.delay -= dt) ? registry().getAliveObject(shot.objectId) : nullptr) {
            doFireProjectile(nullptr, object->getPos());
            object->remove();
        }
    std::erase_if(m_reserved, [](const Reserved& shot) { return hasRunOut(shot.delay); });
}

void vqWeaponAmmo::doSendDamage(vqDefaultObject* target, Vec2 pos) {
    doFireProjectile(target, pos);
    showUseEffect(pos);
}

void vqWeaponAmmo::doFireProjectile(vqDefaultObject* target, Vec2 pos) {
    constexpr int oneForEach = -1, widestSpread = 15;
    vqProjectileData shot = projectileOf(skill());
    shot.hitKind = skill().param1;
    shot.damageKind = skill().param2;
    shot.firstAngleTime = skill().projectileFirstAngleKeep;
    shot.damage = makeDamageData(pos);
    shot.damage.damage *= m_damageRatio;
    if (m_slot & 1)
        shot.firstAngle = 180 - shot.firstAngle;
    for (int i = 0; i < skill().projectileCount; ++i)
        fireProjectile(target, pos, shot);
    if (skill().projectileCount != oneForEach)
        return;
    Objects inSight;
    registry().findBasisObjects(
        {.area = Circle{pos, getWeaponData().unit.getEyeSight()}, .faction = getTargetFaction()}, inSight);
    for (const vqDefaultObject* object : inSight) {
        shot.firstAngle =
            skill().projectileFirstAngle + randomBetween(0, widestSpread) * (object->getPos().x < pos.x ? -1 : 1);
        fireProjectile(object, pos, shot);
    }
}

void vqWeaponAmmo::fireProjectile(const vqDefaultObject* target, Vec2 pos, const vqProjectileData& shot) {
    if (skill().projectileMove != homingProjectile)
        return;
    vqProjectile* made =
        vqProjectileActive::make({stageMap(), &getOwner(), getTargetFaction(), pos, shot}, target, true);
    if (skill().projectileDrawPriority > 0)
        made->setDrawPriority(int(skill().projectileDrawPriority));
}

void vqWeaponNuclear::doSendDamage(vqDefaultObject* target, Vec2 pos) {
    constexpr float nuke_damage = 120; // percent
    sendDamageToTarget(nullptr, pos);
    m_damageRatio = nuke_damage * 0.01f;
    if (vqLib::isMatchProbability(int(getWeaponData().extraChance)))
        doFireProjectile(target, pos);
    showUseEffect(pos);
}

void vqWeaponFlood::doSendDamage(vqDefaultObject* target, Vec2 pos) {
    sendDamageToTarget(nullptr, pos);
    vqWeaponAmmo::doSendDamage(target, pos);
}

void vqWeaponLaser::doLaserEffect(Vec2 pos, const vqDamageData& damage, const vqFactionForSearch& faction,
                                  std::string_view direction, std::string_view effect, float length, int drawPriority) {
    constexpr float halfWidth = 50;
    Objects struck;
    const auto beam = [&](Vec2 half, float degrees) {
        showEffect(effect, pos, drawPriority)->setAngle(degrees);
        Objects inside;
        registry().findBasisObjects({.area = moved({-half.x, -half.y, half.x, half.y}, pos), .faction = faction},
                                    inside);
        std::ranges::copy_if(inside, std::back_inserter(struck),
                             [&](auto* one) { return !std::ranges::count(struck, one); });
    };
    if (direction == "h" || direction == "hv")
        beam({length, halfWidth}, 0);
    if (direction == "v" || direction == "hv")
        beam({halfWidth, length}, 90);
    Hits hits;
    vqDefaultObject::sendDamageToTarget(nullptr, struck, damage, nullptr, hits);
}
