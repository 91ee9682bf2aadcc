// Projectiles that steer.
#pragma once
#include "battle/arsenal/projectile.h"

class vqProjectileActive : public vqProjectile { // winds its way to one object, and hits nobody else
public:
    // With `retarget` it looks for another one when its own is gone.
    static vqProjectileActive* make(const battle::Launch&, const vqDefaultObject* target, bool retarget);
    bool init(const battle::Launch&, const vqDefaultObject* target, bool retarget);
    void update(float dt) override;

protected:
    void paint(canvas::Painter&) override;
    bool towardTargetAndReturnReach(Vec2 point, float dt, float reach, bool snap);
    void fly(float dt);

    float m_turnRate = 2 * battle::pi;
    std::vector<Vec2> m_wayPoints; // the next one first

private:
    vqDefaultObject* target() const { return battle::registry().getAliveObject(m_targetId); }
    void updateMove(float dt);
    void towardTarget(float dt);
    void makeRandomMovePos();

    int64_t m_targetId = battle::noId;
    bool m_retargets = false;
};

class vqProjectileBoomerang : public vqProjectileActive { // out along its owner's line and back, through everybody
public:
    static vqProjectileBoomerang* make(const battle::Launch&, const vqDefaultObject* target);
    void update(float dt) override;

private:
    void makeWayPoints(int line);
};
