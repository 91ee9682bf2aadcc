/*
 * Flies shots past everybody until they are down at the target's height, where they do their
 * damage as a splash or leave a lasting floor effect. The parabola variant adds a search, once
 * after init, for a launch speed that brings it to the target under the given gravity.
 */
#include "battle/arsenal/projectile_ballistic.h"
#include "battle/arsenal/floor_effect.h"
#include "maps/game_map_stage.h"

using namespace battle;

vqProjectileToGround* vqProjectileToGround::make(const Launch& launch, Vec2 target, float gravity, bool rotate) {
    return canvas::build<vqProjectileToGround>(launch, target, gravity, rotate).get();
}

void vqProjectileToGround::update(float dt) {
    vqObject::update(dt);
    if (isRemoved())
        return;
    move(dt);
    if (getPos().y <= m_target.y)
        land();
}

void vqProjectileToGround::land() {
    const Vec2 pos{getPos().x, m_target.y};
    setPos(pos);
    vqDamageData damage = m_data.damage;
    damage.attackerPos = m_start;
    damage.hitPos = pos;
    if (m_data.boomKind == "floor") {
        stageMap().add(vqFloorEffect::make(pos, float(m_data.damageRange), damage.debuffDuration, m_data.boomEffect, "",
                                           damage, m_targets));
        return remove();
    }
    Splash around = splash();
    around.attackLineType = AnyLine;
    Hits hits;
    vqDefaultObject::sendDamageToTarget(nullptr, damage, getParents(), around, hits);
    // The explosion is drawn over the frontmost victim. Without hits this is the end iterator, so
    // it is read only after the check for empty.
    const auto front = std::ranges::max_element(hits, {}, [](auto& hit) { return hit.target->getDrawPriority(); });
    boom(pos, hits.empty() ? nullptr : front->target);
    battle::doAdditionalAction(m_data.additionalAction, hits);
}

vqProjectileParabola* vqProjectileParabola::make(const Launch& launch, Vec2 target, float gravity, bool rotate) {
    vqProjectileParabola* shot = canvas::build<vqProjectileParabola>(launch, target, gravity, rotate).get();
    shot->findValidSpeedForParabola();
    return shot;
}

float vqProjectileParabola::getParabolaGravity(Vec2 start, Vec2 target, float degrees, const vqProjectileData& data) {
    const float distance = std::abs(start.x - target.x);
    // This is the gravity for a throw that lands at the height it left: speed 600 at 45 degrees
    // over 900 gives 400. Straight above or below, 0 avoids the division.
    return distance > 0 ? data.speed * data.speed * std::sin(2 * toRadians(degrees)) / distance : 0;
}

bool vqProjectileParabola::isValidSpeedForTarget(float speed, bool& above) const {
    constexpr float step = 0.03f, longestFlight = 60; // a shot straight up never gets there
    const Vec2 velocity = Vec2{std::cos(getRad()), -std::sin(getRad())} * speed;
    Vec2 pos = getPos();
    for (float time = step; time < longestFlight && !hasPassed(pos.x, m_target.x, velocity.x); time += step)
        pos += Vec2{velocity.x, velocity.y - m_gravity * time} * step;
    above = pos.y > m_target.y;
    return std::abs(pos.y - m_target.y) <= m_data.hitHalfSize;
}

void vqProjectileParabola::findValidSpeedForParabola() {
    constexpr int mostPasses = 10, finest = 4;
    int change = 10;
    bool above = false, wasAbove = false;
    for (int pass = 0; pass < mostPasses && !isValidSpeedForTarget(m_data.speed, above); ++pass) {
        // Too high lowers the speed, too low raises it. The change shrinks each time the side
        // switches, 10, 5, 2, and the next switch ends the search.
        m_data.speed += float(above ? -change : change);
        if (std::exchange(wasAbove, above) == above || pass == 0)
            continue;
        if (change < finest)
            break;
        change /= 2;
    }
    // The velocity still has the old speed until this rebuilds it.
    setRad(getRad());
}
