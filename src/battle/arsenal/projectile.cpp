/*
 * Flies a shot from its launch to its first hit, and further if it may pierce. Each update moves
 * it, then tries its new place and points along the step for targets, and only without a hit
 * checks ground and screen. A hit goes through strike, which works out the damage, sends it with
 * the splash and either lets the shot fly on or removes it. Subclasses reuse these steps but bring
 * their own update. The velocity is built from m_heading by setRad, and move then takes the fall
 * off it.
 */
#include "battle/arsenal/projectile.h"
#include "battle/arsenal/weapon_ammo.h"
#include "battle/object/effects.h"
#include "battle/object/sketch.h"
#include "battle/object/sprite_effect_object.h"
#include "canvas/app.h"
#include "engine/lib.h"
#include "framework/kit/node_helpers.h"
#include "progress/save.h"

using namespace battle;

vqProjectile::vqProjectile() {
    setObjectType(ProjectileObject);
    registry().addObject(this);
}

vqProjectile* vqProjectile::make(const Launch& launch, Vec2 target, float gravity, bool rotate) {
    return canvas::build<vqProjectile>(launch, target, gravity, rotate).get(); // its parent holds it
}

bool vqProjectile::init(const Launch& launch, Vec2 target, float gravity, bool rotate) {
    const vqDefaultObject* owner = launch.owner;
    m_data = launch.data;
    m_targets = launch.targets;
    m_ownerId = owner ? owner->getUniqueId() : noId;
    m_start = m_previous = launch.start;
    m_target = target;
    m_gravity = gravity;
    m_rotates = rotate;
    m_piercesLeft = m_data.pierceCount;
    m_firstAngleLeft = m_data.firstAngleTime;
    setPos(m_start);
    const auto sprite = makeSprite(m_data.sprite);
    if (sprite && owner)
        sprite->setScale(owner->scale());
    setSprite(sprite);
    launch.parent.add(canvas::Ptr(this));
    setDrawPriority(owner ? owner->getDrawPriority() - 1 : pierceHeight);

    const bool aims = m_firstAngleLeft <= 0 && !m_data.startAtFirstAngle;
    const bool mirrored = owner && owner->getMoveDir().x < 0;
    // Without a first angle it heads for the target. Otherwise the angle is mirrored for an owner
    // going left: 30 degrees becomes 150, still downward but to the left.
    setRad(aims ? getAngleRad(m_start, target) : toRadians(mirrored ? 180 - m_data.firstAngle : m_data.firstAngle));
    if (rotate || !aims)
        turnSprite(m_heading);
    else if (sprite)
        sprite->setFlipX(target.x > m_start.x);
    m_goesLeft = aims && !rotate && target.x < m_start.x;
    return true;
}

vqDefaultObject* vqProjectile::getParents() const {
    return dynamic_cast<vqDefaultObject*>(registry().getObject(m_ownerId));
}

// --- flight ---

void vqProjectile::setRad(float heading) {
    m_heading = heading;
    // Angles run clockwise while y points up, hence the minus: a quarter turn gives straight down.
    m_velocity = Vec2{std::cos(heading), -std::sin(heading)} * m_data.speed;
}

void vqProjectile::turnSprite(float heading) {
    if (getSprite())
        getSprite()->getThisNode()->setAngle(toDegrees(heading));
}

void vqProjectile::update(float dt) {
    vqObject::update(dt);
    if (isRemoved())
        return;
    move(dt);
    if (!hitAlongTheStep(true))
        checkGroundAndScreen();
}

bool vqProjectile::endsFirstAngle(float dt) { return m_firstAngleLeft > 0 && (m_firstAngleLeft -= dt) <= 0; }

void vqProjectile::move(float dt) {
    endsFirstAngle(dt);
    m_previous = getPos();
    setPos(m_previous + m_velocity * dt);
    if (m_rotates && getPos() != m_previous)
        turnSprite(getAngleRad(m_previous, getPos()));
    if (m_firstAngleLeft > 0 || m_gravity == 0)
        return;
    // The launch velocity is restored before the whole fall so far is taken off. With gravity 100
    // and steps of 0.1 it loses 10, then 20; without the reset it would lose 10, then 30.
    setRad(m_heading);
    m_velocity.y -= m_gravity * (m_fallenFor += dt);
}

void vqProjectile::checkGroundAndScreen() {
    const float y = getPos().y;
    // A ground height of its own counts only on the way down, so a shot may rise through it.
    if (y <= FIELD_HEIGHT.x || (m_groundHeight && y <= *m_groundHeight && m_velocity.y <= 0))
        return boom(getPos(), nullptr);
    if (m_checksScreen && (m_rightEdgeOnly ? isBeyondRightEdge(*this) : isOutOfScreen(*this)))
        remove();
}

// --- hits ---

// A long step is tried at points along its way too, so that a fast shot jumps over nobody.
bool vqProjectile::hitAlongTheStep(bool sampled) {
    m_touchesSomebody = false;
    if (checkHitWithEnemyAndBoom(getPos()))
        return true;
    const Vec2 way = getPos() - m_previous;
    const int length = sampled ? int(std::min(way.length(), 1e4f)) : 0;
    // With 24, a step 100 long makes 4 parts, tried at 25, 50 and 75; below 48 just the end point
    // is tried. A length of 0 gives no parts, so nothing is divided by it.
    const int parts = length / (isSwitchedOn(vqSave::Accelerates) ? 4 : 24);
    for (int part = 1; part < parts; ++part)
        if (const Vec2 pos = m_previous + way * (float(part * (length / parts)) / float(length));
            checkHitWithEnemyAndBoom(pos)) {
            // Puts the shot back to the point of the hit, so that a piercing one tries the rest of
            // the way in the next step.
            setPos(pos);
            return true;
        }
    if (!m_touchesSomebody) // only now has it left the last one behind
        m_lastPierced = noId;
    return false;
}

bool vqProjectile::checkHitWithEnemyAndBoom(Vec2 pos) {
    m_near.clear();
    registry().findBasisObjects(
        {.area = squareAround(pos, m_data.hitHalfSize), .faction = m_targets, .needVisible = m_data.visibleTargetsOnly},
        m_near);
    std::erase_if(m_near, [this](auto* one) { return !isValidAttackLine(m_data.attackLineType, m_data.line, one); });
    if (m_flyType == AlongTheLine)
        addObjectsOnTheLine(pos);
    if (m_near.empty() || m_near.front()->getUniqueId() == m_ownerId)
        return false;
    m_touchesSomebody = true;
    // A pierced target can stay in touch for several steps, and must not be hit in each of them.
    if (m_near.front()->getUniqueId() == m_lastPierced)
        return false;
    strike(*m_near.front(), pos, true);
    return true;
}

void vqProjectile::addObjectsOnTheLine(Vec2 pos) {
    const auto before = std::ssize(m_near);
    constexpr float wide = DECK_TILE_SIZE.x, high = DECK_TILE_SIZE.y;
    registry().findCloseBaseObjectList(
        {.area = moved({-wide, -high, wide, high}, pos), .faction = m_targets, .line = m_data.line}, pos, m_near);
    const auto notReached = [&](const vqDefaultObject* one) {
        return m_velocity.x >= 0 ? one->getLRPos().first > pos.x : one->getLRPos().second < pos.x;
    };
    // Only what this query added is filtered; whoever the shot touches already stays. Flying right
    // at x 100, it drops an object whose left edge is at 120 and keeps one at 90.
    m_near.erase(std::remove_if(m_near.begin() + before, m_near.end(), notReached), m_near.end());
}

Splash vqProjectile::splash() const {
    return {.faction = m_targets,
            .range = float(m_data.damageRange),
            .targetCount = m_data.damageTargetCount,
            .attackLineType = m_data.attackLineType,
            .line = m_data.line,
            .showBoom = m_data.showsBoomOnVictims};
}

void vqProjectile::strike(vqDefaultObject& target, Vec2 pos, bool mayPierce) {
    // A copy, because a piercing shot needs the unchanged values for its next target.
    vqDamageData damage = m_data.damage;
    damage.attackerPos = m_start;
    damage.hitPos = pos;
    Hits hits;
    if (m_data.hitKind == "laser") {
        vqWeaponLaser::doLaserEffect(pos, damage, m_targets, m_data.damageKind, m_data.boomEffect,
                                     float(m_data.damageRange), weaponEffectHeight);
        remove();
        return battle::doAdditionalAction(m_data.additionalAction, hits);
    }
    if (m_data.damageKind == "ratio")
        damage.damage = target.getMaxHealth() * target.getGameObjectData().ratioDamagePercent * 0.01f;
    vqDefaultObject::sendDamageToTarget(&target, damage, getParents(), splash(), hits);
    showBoomEffect(pos, &target);
    // With a count of 2 and a chance of 100 it goes through two targets and ends at the third. The
    // additional action waits for that last hit.
    if (mayPierce && (m_piercesAll || m_piercesLeft > 0) && vqLib::isMatchProbabilityFloat(m_data.pierceChance)) {
        m_lastPierced = target.getUniqueId();
        --m_piercesLeft;
        showEffect("effect_68", pos, pierceHeight);
        return;
    }
    remove();
    battle::doAdditionalAction(m_data.additionalAction, hits);
}

void vqProjectile::setMessage(const vqMessage& message) {
    // With 3 touches set, the third one bursts it; with the default 0, the first one does.
    if (commandOf(message) == CMD_TOUCH && m_touchesLeft-- <= 1)
        boom(getPos(), nullptr);
}

void vqProjectile::boom(Vec2 pos, const vqObject* above) {
    if (!isRemoved())
        showBoomEffect(pos, above);
    remove();
}

void vqProjectile::showBoomEffect(Vec2 pos, const vqObject* above) {
    if (m_data.boomEffect.empty())
        return;
    const int z = (above ? above : this)->getDrawPriority() + 1;
    vqSpriteEffectObject* effect = showEffect(m_data.boomEffect, pos, z, !m_rotatesBoom && !m_goesLeft);
    if (m_rotatesBoom)
        effect->setAngle(toDegrees(m_heading));
    constexpr float weak = 0.75f, strong = 1.25f; // beyond these, the difference is shown larger than it is
    const float power = m_data.boomScale * m_data.damage.powerMultiplier;
    // A power of 0.5 becomes 0.375 and 2 becomes 2.5, while 1 stays 1.
    const float byPower = power * (power < weak ? weak : power > strong ? strong : 1);
    // A given override wins; a shot with a damage range keeps size 1, and only one without shows
    // its power.
    effect->setScale(m_data.boomScaleOverride.value_or(m_data.damageRange > 0 ? 1 : byPower));
    playSound(m_data.boomSound);
}

// --- for debugging ---

void vqProjectile::paint(canvas::Painter& painter) {
    if (isSwitchedOn(vqSave::ShowsBodies))
        sketchBox(painter, squareAround({}, m_data.hitHalfSize), {0, 0, 1, 0.5f});
    if (isSwitchedOn(vqSave::ShowsTargets))
        painter.line({}, m_target - getPos(), vqColorF{1, 0, 1, 0.8f}.bytes());
}

canvas::Rect vqProjectile::ink() const { return anywhere; }
