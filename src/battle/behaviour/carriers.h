// Components that bring their object to one place.
#pragma once
#include "battle/object/unit_component.h"

class vqThrowWorkComponent : public battle::UnitComponent { // in the air a work does nothing, and nobody can hit it
public:
    vqThrowWorkComponent()
        : UnitComponent("throw_work", battle::MovementQueue) {}
    void initThrow(canvas::Vec2 goal, float speed);
    void update(float dt) override;

private:
    void setFlying(bool on);
    canvas::Vec2 m_goal;
    float m_speed = 0;
};

class vqMoveToComponent : public vqObjectComponent { // of any object
public:
    vqMoveToComponent()
        : vqObjectComponent("move_to", battle::MovementQueue) {}
    void init(canvas::Vec2 goal, float speed, float acceleration, bool removeOwnerOnArrival);
    void update(float dt) override;

private:
    canvas::Vec2 m_goal;
    float m_speed = 0, m_acceleration = 0;
    bool m_removesOwner = false;
};
