#include "battle/arsenal/weapon_gun.h"
#include "battle/arsenal/projectile.h"
#include "battle/arsenal/weapon_ammo.h"
#include "battle/object/effects.h"
#include "framework/kit/heights.h"
#include "framework/kit/node_helpers.h"
#include "maps/game_map_stage.h"
#include "progress/save.h"

using namespace battle;

namespace {
constexpr float barrelLength = 100;
constexpr const char* bullets[] = {"ammo_1",  "ammo_20", "ammo_24",
                                   "ammo_28", "ammo_32", "ammo_36"}; // from the plain one on
}

void vqWeaponGun::initWeapon(const vqWeaponData& data, vqDefaultObject& owner) {
    vqWeapon::initWeapon(data, owner);
    m_autoTargetTimer = 0;
    m_aim = owner.getPos() + barrelOffset() + Vec2{barrelLength, 0};
    const int debuff = skill().debuffType;
    changeWeapon(debuff >= vqDamageData::Fire && debuff <= vqDamageData::LifeBag ? debuff - 1 : plain);
}

void vqWeaponGun::changeWeapon(int attribute) {
    m_attribute = size_t(attribute + 1) < std::size(bullets) ? attribute : plain;
    showBarrel("wait", getCooltime() > 0 ? std::max(1.f, 0.5f / getCooltime()) : 1);
    m_recoils = false;
}

void vqWeaponGun::showBarrel(std::string_view state, float speed) {
    if (vqVwSprite* sprite = barrel()) {
        sprite->setAnimationRatio(speed);
        sprite->setSpriteState(state);
    }
}

void vqWeaponGun::update(float dt) {
    if (m_stopped)
        return;
    vqWeapon::update(dt);
    if (vqSave::the().isAutoAttack())
        updateAutoTarget(dt);
    if (m_recoils && barrel() && barrel()->isEndAnimation()) {
        barrel()->setSpriteState("wait");
        m_recoils = false;
    }
}

void vqWeaponGun::updateAutoTarget(float dt) {
    constexpr float firstAfter = 0.2f, sight = 9999;
    if (!hasReached(m_autoTargetTimer += dt, firstAfter))
        return;
    const Vec2 pos = getOwner().getPos();
    Objects nearest;
    registry().findCloseBaseObjectList(
        {.area = Circle{pos, sight}, .faction = getOwner().getOpponents(), .maxCount = 1}, pos, nearest);
    nearest.empty() ? cancelClick() : setClick(nearest.front()->getPos());
}

vqDamageData vqWeaponGun::makeDamageData(Vec2 pos) const {
    vqDamageData damage = plainDamage(pos);
    damage.damage = getOwner().getAttack();
    damage.prisonerPercent = getWeaponData().prisonerPercent * prisonerRatio();
    damage.debuffDuration = 0;
    damage.debuffType = m_attribute + 1;
    damage.magicMissPercent = m_attribute == plain ? 0 : 100;
    return damage;
}

void vqWeaponGun::doSendDamage(vqDefaultObject*, Vec2 pos) {
    if (pos.x < getOwner().getPos().x + barrelOffset().x) { // it can't turn round
        if (!getOwner().isBerserk()) {
            flash(stageMap(), "effect_91", pos, framework::coverHeight);
            playSound("sound/snd_menu_disable");
        }
        return;
    }
    if (!std::exchange(m_recoils, true))
        showBarrel("attack", 1.05f);
    vqProjectileData shot = projectileOf(skill());
    shot.sprite = bullets[m_attribute + 1];
    shot.boomEffect = getBoomEffectByDamageType(m_attribute + 1);
    shot.damage = makeDamageData(pos);
    fireProjectile(shot, pos, 0);
}

void vqWeaponGun::cast3Missile(const vqDamageData& damage) {
    vqProjectileData missile;
    missile.sprite = "ammo_42";
    missile.boomEffect = "effect_1";
    missile.boomSound = "sound/snd_bomb";
    missile.hitHalfSize = 16;
    missile.speed = 500;
    missile.damageRange = 160;
    missile.damage = damage;
    for (const float degrees : {12.f, 0.f, -12.f})
        fireProjectile(missile, m_aim, degrees);
}

void vqWeaponGun::fireProjectile(const vqProjectileData& shot, Vec2 aim, float degreesAside) {
    const vqDefaultObject& tower = getOwner();
    const auto towards = [](float heading) { return Vec2{std::cos(heading), -std::sin(heading)}; };
    const Vec2 pivot = tower.getPos() + barrelOffset() * tower.scale().x;
    const float heading = getAngleRad(pivot, aim);
    if (barrel())
        barrel()->setAngle(toDegrees(heading));
    if (skill().projectileMove == homingProjectile)
        return;
    const Vec2 muzzle = pivot + towards(heading) * barrelLength;
    const float distance = std::max((aim - pivot).length() - barrelLength, 1.f); // never back into the barrel
    const Vec2 target = muzzle + towards(heading + toRadians(degreesAside)) * distance;
    vqProjectile* made = vqProjectile::make({stageMap(), &tower, getTargetFaction(), muzzle, shot}, target);
    made->setProjectFlyType(vqProjectile::FromTheGun);
    made->setDrawPriority(getNpcFlyDrawPriority(tower.getPos()) - 2);
}
