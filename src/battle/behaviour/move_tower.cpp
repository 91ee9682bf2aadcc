/*
 * Moves the tower and slides the stage map with it. The air tower takes the map along as it flies,
 * until the stage ends. The ground tower rushes: startRush() sets a goal and splits the healing
 * into ticks, and updateRush() carries both out. While it is not moving, updateMoveCamera() slides
 * the map to a waiting camera goal.
 */
#include "battle/behaviour/move_tower.h"
#include "battle/stage/stage_progress_defense.h"
#include "maps/game_map_stage.h"

using namespace battle;

namespace {
constexpr int healTicks = 4;
constexpr float healInterval = 0.2f;

void slideMapTo(float x) { stageMap().setPosition({x, stageMap().position().y}); }
}

void vqMoveComponentTowerAir::update(float dt) {
    vqMoveComponent::update(dt);
    // Holds the tower at TOWER_POS_X on the screen: at x 1000 and map scale 0.5, the map goes to
    // TOWER_POS_X - 500.
    if (!rules().isEndStage())
        slideMapTo(TOWER_POS_X - owner().getPos().x * stageMap().scale().x);
}

void vqMoveComponentTowerAir::handleMessage(const vqMessage& message) {
    if (commandOf(message) == CMD_STOP_MOVE)
        stop();
}

void vqMoveComponentTowerGround::update(float dt) {
    if (owner().isCanAction())
        isMoving() ? updateRush(dt) : updateMoveCamera(dt);
}

void vqMoveComponentTowerGround::startRush(float heal) {
    m_ticksLeft = healTicks;
    m_tickTimer = healInterval; // the first one comes at once
    m_healPerTick = heal / healTicks;
    // Otherwise an unfinished slide would go on after the rush, towards an old goal.
    m_cameraGoal.reset();
    m_rushGoal = owner().getPos().x + m_warpDistance;
    owner().setBerserk(true);
    move();
}

void vqMoveComponentTowerGround::updateTowerHeal(float dt) {
    if (m_ticksLeft <= 0 || !tick(m_tickTimer, dt, healInterval))
        return;
    owner().heal(m_healPerTick);
    --m_ticksLeft;
}

void vqMoveComponentTowerGround::updateRush(float dt) {
    vqDefaultObject& tower = owner();
    updateTowerHeal(dt);
    if (tower.getPos().x < m_rushGoal)
        return tower.setPos(tower.getPos() + tower.getMoveDir() * (getSpeed() * dt));
    tower.setPos({m_rushGoal, tower.getPos().y});
    // A short rush still heals in full: of 100, with one tick of 25 given, the remaining 75 come
    // here. Zeroing the ticks keeps later frames at the goal from healing again.
    if (m_ticksLeft > 0)
        tower.heal(m_healPerTick * float(std::exchange(m_ticksLeft, 0)));
}

void vqMoveComponentTowerGround::updateMoveCamera(float dt) {
    if (!m_cameraGoal)
        return;
    // Twice the warp distance per second, so a slide of one warp distance takes half a second.
    const float x = stageMap().position().x - 2 * m_warpDistance * dt * stageMap().scale().x;
    slideMapTo(std::max(x, *m_cameraGoal));
    if (x <= *m_cameraGoal)
        m_cameraGoal.reset();
}
