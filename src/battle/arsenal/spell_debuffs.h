// Debuffs for spells: nothing in today's stages casts them.
#pragma once
#include "battle/behaviour/debuff.h"

class vqDebuffUnitSkill : public vqDebuff { // endless and unseen; its maker fills the bonus
public:
    using vqDebuff::vqDebuff;
    void initDebuffUnitSkill() { init(forEver, "", 1); }
};

class vqDebuffSummon : public vqDebuff { // pulls its object to a place, holds and hurts it there
public:
    using vqDebuff::vqDebuff;
    void initDebuffSummon(canvas::Vec2 goal, float duration, float damagePerTick, float tickInterval);
    void update(float dt) override;
    void end() override;

private:
    void pull(float dt);
    canvas::Vec2 m_goal, m_velocity;
    float m_damage = 0, m_interval = 0, m_timer = 0;
    bool m_pulling = false;
};

class vqDebuffBlackHole : public vqDebuff { // whirls its object round a place, ever closer
public:
    using vqDebuff::vqDebuff;
    void init(float duration, std::string_view sprite, float spriteScale) override;
    void initRotationToBlackHole(canvas::Vec2 centre);
    void update(float dt) override;
    void end() override;

private:
    void initFirstRad();
    void resetNewNcpPos();
    canvas::Vec2 m_centre;
    std::optional<float> m_startY;
    float m_radius = 0, m_orbit = 0, m_spin = 0; // the angles in degrees, clockwise
};
