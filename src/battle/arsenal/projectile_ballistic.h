// Projectiles that are thrown at a place.
#pragma once
#include "battle/arsenal/projectile.h"

class vqProjectileToGround : public vqProjectile { // hits nobody on its way, and bursts at its target's height
public:
    static vqProjectileToGround* make(const battle::Launch&, Vec2 target, float gravity, bool rotate);
    void update(float dt) override;

private:
    void land();
};

class vqProjectileParabola : public vqProjectile { // finds the speed that brings it down on its target
public:
    static vqProjectileParabola* make(const battle::Launch&, Vec2 target, float gravity, bool rotate);
    // The gravity under which a shot at this angle comes down at the target's distance.
    static float getParabolaGravity(Vec2 start, Vec2 target, float degrees, const vqProjectileData&);
    bool isValidSpeedForTarget(float speed, bool& above) const;

private:
    void findValidSpeedForParabola();
};
