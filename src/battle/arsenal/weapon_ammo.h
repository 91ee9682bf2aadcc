// The weapons that let projectiles loose at the place where they are aimed.
#pragma once
#include "battle/arsenal/weapon.h"

struct vqProjectileData;

class vqWeaponAmmo : public vqWeapon {
public:
    void update(float dt) override;
    void reserveShot(float delay, int64_t objectId); // spare; the object then turns into projectiles

protected:
    void doSendDamage(vqDefaultObject* target, Vec2 pos) override;
    vqDamageData makeDamageData(Vec2 pos) const override { return plainDamage(pos); }
    void doFireProjectile(vqDefaultObject* target, Vec2 pos);

    float m_damageRatio = 1;

private:
    void fireProjectile(const vqDefaultObject* target, Vec2 pos, const vqProjectileData&);
    struct Reserved {
        float delay;
        int64_t objectId;
    };
    std::vector<Reserved> m_reserved;
};

class vqWeaponAmmoMagic : public vqWeaponAmmo {
public:
    void useWeapon(Vec2 pos) override { castAt(pos); }
};

class vqWeaponNuclear : public vqWeaponAmmo { // a blast, and with the extra chance stronger projectiles
    void doSendDamage(vqDefaultObject* target, Vec2 pos) override;
};

class vqWeaponFlood : public vqWeaponAmmo { // a blast, and always projectiles
    void doSendDamage(vqDefaultObject* target, Vec2 pos) override;
};

class vqWeaponLaser : public vqWeaponAmmo {
public:
    // Beams through a place: "h" along the line, "v" across the lines, "hv" both. Each object in them is hit once.
    static void doLaserEffect(Vec2 pos, const vqDamageData&, const vqFactionForSearch&, std::string_view direction,
                              std::string_view effect, float length, int drawPriority);

private:
    void doSendDamage(vqDefaultObject*, Vec2) override {}
};

namespace battle {
constexpr int homingProjectile = 1;                          // a weapon's projectile_move
vqProjectileData projectileOf(const vqGameObjectSkillData&); // without its damage
}
