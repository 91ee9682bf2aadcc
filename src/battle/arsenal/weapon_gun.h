#pragma once
#include "battle/arsenal/weapon.h"

struct vqProjectileData;

// The barrel on the tower: it turns to the finger and shoots with the tower's own strength.
class vqWeaponGun : public vqWeapon {
public:
    static constexpr int plain = -1; // the attribute of a shot; 0 to 4 stand for the debuffs from fire to disable

    void initWeapon(const vqWeaponData&, vqDefaultObject& owner) override;
    void update(float dt) override;
    void changeWeapon(int attribute);
    void setClick(Vec2 pos) { m_firing = true, m_aim = pos; }
    void cancelClick() { m_firing = false; }
    void cast3Missile(const vqDamageData&);

private:
    void doSendDamage(vqDefaultObject*, Vec2 pos) override;
    vqDamageData makeDamageData(Vec2 pos) const override;
    void fireProjectile(const vqProjectileData&, Vec2 aim, float degreesAside);
    void updateAutoTarget(float dt);
    vqVwSprite* barrel() const { return getOwner().getDefaultObjectSprite(vqDefaultObject::TowerWeaponSprite); }
    Vec2 barrelOffset() const { return barrel() ? barrel()->position() : Vec2{}; }
    void showBarrel(std::string_view state, float speed);

    int m_attribute = plain;
    float m_autoTargetTimer = 0;
    bool m_recoils = false;
};
