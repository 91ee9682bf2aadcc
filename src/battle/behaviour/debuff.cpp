/*
 * Runs a timed condition on a unit: init() starts the clock and hangs a sprite on the owner,
 * update() counts down and removes the component, end() marks it ended and drops the sprite.
 * Subclasses add their effects around these three.
 */
#include "battle/behaviour/debuff.h"
#include "battle/object/effects.h"

using namespace battle;

vqDebuff::vqDebuff(std::string name)
    : UnitComponent(std::move(name), MindQueue) {
    addComponentUserType(Debuff);
}

void vqDebuff::init(float duration, std::string_view spriteName, float spriteScale) {
    constexpr int aboveTheBody = 20;
    m_duration = m_remaining = duration;
    // Without a sprite name the time is still renewed, and a sprite already shown stays.
    if (spriteName.empty())
        return;
    removeSprite();
    if (const auto sprite = makeSprite(spriteName)) {
        sprite->setPosition(getDebuffSpritePos());
        // Cancels the owner's own scale: on an owner of scale 2, a wanted 1 becomes 0.5.
        sprite->setScale(spriteScale / owner().scale().x);
        m_sprite = owner().add(sprite, aboveTheBody);
    }
}

Vec2 vqDebuff::getDebuffSpritePos() const { return m_relativePos.value_or(onBody(owner().getHeadPos())); }

void vqDebuff::update(float dt) {
    // A negative duration, such as forEver, is not counted down.
    if (m_duration >= 0 && hasRunOut(m_remaining -= dt))
        removeMeFromParents();
}

void vqDebuff::end() {
    m_ended = true;
    removeSprite();
}

void vqDebuff::removeSprite() {
    if (m_sprite)
        m_sprite->leave();
}

void vqDebuff::hurt(float damage) {
    const Vec2 centre = owner().getCenterOnMap();
    owner().setDamageAndGetDamageResult(nullptr, {.damage = damage, .attackerPos = centre, .hitPos = centre});
}
