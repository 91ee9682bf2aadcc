// How towers move, and the camera with them.
#pragma once
#include "battle/behaviour/move_component.h"

class vqMoveComponentTowerAir : public vqMoveComponent {
public:
    void update(float dt) override;
    void handleMessage(const vqMessage&) override;
};

class vqMoveComponentTowerWater : public vqMoveComponent {};

class vqMoveComponentTowerGround : public vqMoveComponent { // stands until it rushes
public:
    void update(float dt) override;
    void setWarpDistance(float distance) { m_warpDistance = distance; } // how far a rush goes
    void startRush(float heal);                                         // it kills all in its way, and heals meanwhile
    void setCameraGoal(float mapX) { m_cameraGoal = mapX; }             // the map slides there while the tower stands
    void updateTowerHeal(float dt);

private:
    void updateRush(float dt);
    void updateMoveCamera(float dt);

    float m_warpDistance = 0, m_rushGoal = 0, m_healPerTick = 0, m_tickTimer = 0;
    int m_ticksLeft = 0;
    std::optional<float> m_cameraGoal;
};
