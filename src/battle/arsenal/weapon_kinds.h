// The weapons that strike where they are aimed, without a projectile.
#pragma once
#include "battle/arsenal/weapon.h"

class vqWeaponPrison : public vqWeapon {}; // its data makes the difference

class vqWeaponDirectMagic : public vqWeapon {
public:
    void useWeapon(Vec2 pos) override { castAt(pos); }
};

class vqWeaponFillMagic : public vqWeaponDirectMagic { // its effect is as high as the screen
    void showUseEffect(Vec2 pos) override;
};

class vqWeaponFinger : public vqWeapon { // hits the place, whoever was touched
    void doSendDamage(vqDefaultObject*, Vec2 pos) override { vqWeapon::doSendDamage(nullptr, pos); }
};

class vqWeaponTransform : public vqWeaponFinger {}; // no record names a second form, so it only hits

class vqWeaponStun : public vqWeapon { // with the extra chance
    void doSendDamage(vqDefaultObject*, Vec2 pos) override;
};

class vqWeaponFocus : public vqWeapon { // only aims
    void doSendDamage(vqDefaultObject*, Vec2) override {}
};

class vqWeaponAssault : public vqWeaponFocus {}; // aims too, and sends nobody out
