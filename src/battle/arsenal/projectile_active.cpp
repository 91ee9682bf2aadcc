/*
 * Steers shots by turning their heading a limited amount in each step. vqProjectileActive flies
 * out its first angle, then follows random way points and finally the target itself, which it
 * finds by id, and strikes that one alone. vqProjectileBoomerang replaces the way points with a
 * loop out and back, tries for hits at the end of each step and is removed when no point is left.
 * Both head for the front of m_wayPoints and erase it once reached.
 */
#include "battle/arsenal/projectile_active.h"
#include "battle/object/sketch.h"
#include "engine/lib.h"
#include "framework/kit/node_helpers.h"
#include "progress/save.h"

using namespace battle;

namespace {
float share(int leastPercent, int mostPercent) { return float(vqLib::nextRandom(leastPercent, mostPercent)) * 0.01f; }
float eitherWay() { return float(vqLib::getRandomSign()); }
}

vqProjectileActive* vqProjectileActive::make(const Launch& launch, const vqDefaultObject* target, bool retarget) {
    return canvas::build<vqProjectileActive>(launch, target, retarget).get();
}

bool vqProjectileActive::init(const Launch& launch, const vqDefaultObject* target, bool retarget) {
    vqProjectileData data = launch.data;
    // The target handed to the base is the start itself, which gives no direction to aim in, so
    // the first angle must be used.
    data.startAtFirstAngle = true;
    vqProjectile::init({launch.parent, launch.owner, launch.targets, launch.start, data}, launch.start, 0, true);
    m_rotatesBoom = true;
    m_targetId = target ? target->getUniqueId() : noId;
    m_retargets = retarget;
    // With no time to turn in, this keeps the heading and just settles the target, or bursts the
    // shot if there is none.
    towardTarget(0);
    if (m_firstAngleLeft <= 0)
        makeRandomMovePos();
    return true;
}

void vqProjectileActive::update(float dt) {
    vqObject::update(dt);
    if (!isRemoved())
        updateMove(dt);
    if (isRemoved())
        return;
    vqDefaultObject* object = target();
    if (!object)
        m_retargets ? towardTarget(0) : boom(getPos(), nullptr);
    else if (object->isCollidedWithRect(squareAround(getPos(), m_data.hitHalfSize)))
        strike(*object, getPos(), false);
}

void vqProjectileActive::updateMove(float dt) {
    if (m_firstAngleLeft > 0) {
        if (endsFirstAngle(dt))
            makeRandomMovePos();
    } else if (m_wayPoints.empty())
        towardTarget(dt);
    else if (towardTargetAndReturnReach(m_wayPoints.front(), dt, m_data.speed * 0.1f, false))
        m_wayPoints.erase(m_wayPoints.begin());
    fly(dt);
}

void vqProjectileActive::fly(float dt) {
    setPos(getPos() + m_velocity * dt);
    turnSprite(getRad());
}

void vqProjectileActive::towardTarget(float dt) {
    constexpr float sight = 960;
    vqDefaultObject* object = target();
    if (!object && m_retargets) {
        Objects nearest;
        registry().findCloseBaseObjectList({.area = Circle{getPos(), sight}, .faction = m_targets, .maxCount = 1},
                                           getPos(), nearest);
        object = nearest.empty() ? nullptr : nearest.front();
    }
    if (!object)
        return boom(getPos(), nullptr);
    m_targetId = object->getUniqueId();
    m_target = object->getCenterOnMap();
    towardTargetAndReturnReach(m_target, dt, 0, false);
}

bool vqProjectileActive::towardTargetAndReturnReach(Vec2 point, float dt, float reach, bool snap) {
    const Vec2 pos = getPos();
    if ((point - pos).length() <= reach)
        return true;
    // From heading 170 degrees to a point at -170, the difference of -340 becomes 20.
    const float turn = std::remainder(getAngleRad(pos, point) - getRad(), 2 * pi); // the shorter way round
    // At 2 pi a second, a step of 0.05 seconds turns it by 18 degrees at most.
    setRad(getRad() + (snap ? turn : std::clamp(turn, -m_turnRate * dt, m_turnRate * dt)));
    // Having flown past counts as arriving, or a shot that turns too slowly might circle the point
    // for ever.
    return hasPassed(pos.x, point.x, m_velocity.x) && hasPassed(pos.y, point.y, m_velocity.y);
}

void vqProjectileActive::makeRandomMovePos() {
    constexpr float mostPoints = 64;
    m_wayPoints.clear();
    const vqDefaultObject* object = target();
    if (!object || m_data.speed <= 0)
        return;
    const Vec2 way = object->getCenterOnMap() - getPos();
    const bool upright = std::abs(way.x) < std::abs(way.y);
    const float length = std::abs(upright ? way.y : way.x);
    // A speed of 300 over a length of 600 gives a point for each 100, thus 6, spaced at about
    // sevenths of the way. Each is shifted by 30 to 120 across the longer axis.
    const int points = int(std::min(length / (m_data.speed / 3), mostPoints));
    for (int k = 1; k <= points; ++k) {
        const float jitter = share(0, 10), along = (float(k) + jitter * eitherWay()) / float(points + 1);
        const float width = share(10, 40) * length / 2, aside = width * eitherWay();
        const Vec2 point = getPos() + way * along + (upright ? Vec2{aside, 0} : Vec2{0, aside});
        m_wayPoints.push_back({point.x, std::max(point.y, FIELD_HEIGHT.x)});
    }
}

void vqProjectileActive::paint(canvas::Painter& painter) {
    vqProjectile::paint(painter);
    if (isSwitchedOn(vqSave::ShowsBodies))
        for (const Vec2 point : m_wayPoints)
            sketchCircle(painter, point - getPos(), 5, {0, 0, 1, 0.5f});
}

vqProjectileBoomerang* vqProjectileBoomerang::make(const Launch& launch, const vqDefaultObject* target) {
    vqProjectileBoomerang* shot = canvas::build<vqProjectileBoomerang>(launch, target, false).get();
    shot->m_turnRate *= 10;
    // Lifts the limit on the count, but the pierce chance is still drawn at each hit.
    shot->m_piercesAll = true;
    shot->makeWayPoints(launch.owner ? launch.owner->getCurrentLine() : launch.data.line);
    return shot;
}

void vqProjectileBoomerang::makeWayPoints(int line) {
    constexpr float wide = DECK_TILE_SIZE.x, high = DECK_TILE_SIZE.y;
    const Vec2 end = deck().getSpawnLineTilePos(line, deck().deckColumns) + Vec2{0, high / 2};
    const float side = eitherWay();
    const auto halfWay = [&](float upOrDown) {
        return Vec2{m_start.x + (end.x - m_start.x) * share(40, 60), end.y + upOrDown * high * share(0, 48)};
    };
    const Vec2 out = halfWay(side);
    const float beyond = wide * share(150, 190), lift = high * share(0, 20);
    const Vec2 turn = end + Vec2{beyond, lift * eitherWay()};
    // The start comes first so that the first update reaches it at once and goes on to the loop.
    // The halfway points lie on opposite sides of the line, so the way back differs from the way
    // out.
    m_wayPoints = {m_start, out, turn, halfWay(-side), m_start};
}

void vqProjectileBoomerang::update(float dt) {
    if (isRemoved() || m_wayPoints.empty())
        return remove();
    setDrawPriority(boomerangHeight);
    if (towardTargetAndReturnReach(m_wayPoints.front(), dt, DECK_TILE_SIZE.x, false)) {
        m_wayPoints.erase(m_wayPoints.begin());
        // If the next point lies behind, it turns on the spot; the limited turn would carry it on
        // in a wide bow.
        if (!m_wayPoints.empty() && (m_wayPoints.front().x - getPos().x) * m_velocity.x < 0)
            towardTargetAndReturnReach(m_wayPoints.front(), dt, 0, true);
    }
    fly(dt);
    hitAlongTheStep(false);
}
