#pragma once
#include "battle/object/unit_component.h"

// Its object is flung through the air, and is hurt only when it lands.
class vqFlyComponent : public battle::UnitComponent {
public:
    static constexpr const char* name = "fly_away";
    vqFlyComponent()
        : UnitComponent(name, battle::MovementQueue) {}
    void init(canvas::Vec2 direction, float speed, float gravity, const vqDamageData&);
    void update(float dt) override;

private:
    void land();
    canvas::Vec2 m_velocity;
    float m_gravity = 0, m_landingY = 0;
    vqDamageData m_damage;
};
