#pragma once
#include "battle/object/unit_component.h"

// Carries its object along the object's direction at the object's speed. The mind starts and stops it.
class vqMoveComponent : public battle::UnitComponent {
public:
    vqMoveComponent()
        : UnitComponent("move", battle::MovementQueue) {}
    void update(float dt) override;
    virtual void firstInit() {} // once it has its object
    virtual float getSpeed() const { return owner().getMoveSpeed(); }
    virtual void stop() { m_moving = false; }
    virtual void move() { m_moving = true; }
    virtual bool isMoving() const { return m_moving; }
    void setNeedUpdateSpriteAngle(bool on) { m_turnsSprite = on; }
    static float updateAngle(canvas::Vec2 from, canvas::Vec2 to); // of a picture that travels so, in radians

protected:
    virtual void updateMove(float dt);

private:
    bool m_moving = true, m_turnsSprite = false;
};
