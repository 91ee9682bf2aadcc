// The ways of moving that are not a straight line.
#pragma once
#include "battle/behaviour/move_component.h"

class vqMoveComponentBee : public vqMoveComponent { // zigzags around the height at which it came
public:
    void firstInit() override;
    void setNewTargetPos(bool first);

private:
    void updateMove(float dt) override;
    float pickHeight(bool first);

    float m_targetY = 0, m_steepness = 0;
    bool m_down = false;
    canvas::Vec2 m_flight, m_attackPos;
};

class vqMoveComponentFall : public vqMoveComponent { // flutters down
    void updateMove(float dt) override;
};

class vqMoveComponentSpring : public vqMoveComponent { // hops
public:
    vqMoveComponentSpring();
    void move() override;

private:
    void updateMove(float dt) override;
    float m_jumpSpeed, m_speedY;
};

class vqMoveComponentNoop : public vqMoveComponent {
public:
    void update(float) override {}
    float getSpeed() const override { return 0; }
    bool isMoving() const override { return false; }
};
