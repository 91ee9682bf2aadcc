/*
 * Lets an item hop out of a spot, bounce and be eaten. The constructor registers it, but it has no
 * state and doesn't age until initItem gives it a picture and a jump component, which then moves
 * it. Its update counts the age and eats the kinds before the star by themselves. A star waits for
 * a call of eatItem, which sends a copy of its picture to the counter while the item itself is
 * removed.
 */
#include "battle/stage/drop_item.h"
#include "battle/object/app_object_manager.h"
#include "battle/object/effects.h"
#include "battle/object/field.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "engine/lib.h"
#include "gamedata/defense_stages.h"
#include "maps/game_map_stage.h"

using namespace battle;
using namespace canvas;

namespace {
std::string_view usualSprite(int kind, Vec2 pos) {
    switch (kind) {
    case vqDropItem::Prisoner: return pos.y >= FIELD_HEIGHT.y ? "npc_2002" : "npc_2001";
    case vqDropItem::Coin: return "effect_53";
    case vqDropItem::Heart: return "effect_54";
    case vqDropItem::Energy: return "effect_55";
    default: return "";
    }
}
}

vqDropItem::vqDropItem() {
    setObjectType(ItemObject);
    registry().addObject(this);
}

void vqDropItem::initItem(int kind, bool flip, Vec2 pos, std::string_view sprite, int speedX) {
    setPos(pos);
    m_state = Dropping;
    m_kind = kind;
    m_flip = flip;
    m_spriteName = sprite.empty() ? usualSprite(kind, pos) : sprite;
    setSprite(makePicture());
    jump(speedX ? float(speedX) : randomBetween(100, 120));
    m_canEat = false;
    m_age = 0;
}

Ptr<vqVwSprite> vqDropItem::makePicture() const {
    Ptr<vqVwSprite> picture = makeSprite(m_spriteName);
    if (picture) {
        picture->setFlipX(m_flip);
        picture->setAnchor({0.5f, 0.5f});
        picture->setScale(m_kind == Star ? 1.3f : 1);
    }
    return picture;
}

void vqDropItem::jump(float speedX) {
    Vec2 speed{speedX, m_kind == Star ? 100.f : m_kind == Prisoner ? 200.f : 300.f};
    int jumps = 1;
    if (m_kind != Star) { // it stays where it can be seen
        // Share of the window's width. From 0.8 on the item jumps back, so 110 becomes -110; from
        // 0.5 to 0.8 chance decides, and further left the speed stays as given.
        const float across = stageMap().getScreenPosByMapPos(getPos()).x / app::window().x;
        speed.x *= across >= 0.8f ? -1 : across >= 0.5f ? float(vqLib::getRandomSign()) : 1;
        jumps = vqLib::nextRandom(2, 3);
    }
    addGameComponent(std::make_shared<vqDropItemJumpComponent>(getPos(), speed, jumps), true);
}

void vqDropItem::update(float dt) {
    constexpr float edibleFrom = 0.3f, eatenAt = 2.5f;
    vqObject::update(dt);
    // Asks whether a state is set, not which one: Dropping counts too, although its value is 0.
    if (m_state)
        m_age += dt;
    if (m_state != Dropping)
        return;
    m_canEat |= hasReached(m_age, edibleFrom);
    if (m_kind >= Prisoner && m_kind < Star && hasReached(m_age, eatenAt))
        eatItem();
}

void vqDropItem::eatItem() {
    // A second call after the removal must not start a second flight.
    if (isRemoved() || !m_canEat)
        return;
    if (m_kind == Star)
        flyToTheCounter();
    remove();
}

void vqDropItem::flyToTheCounter() {
    constexpr float lingers = 0.33f;
    vqGameMapStage& map = stageMap();
    playSound("sound/snd_eat_item");
    const Ptr<vqVwSprite> picture = makePicture();
    if (!picture)
        return;
    // This node marks the flight on the map until the picture arrives. The pointer is weak because
    // the node may be gone by then.
    const Weak flight = map.add(build<vqActionEatDropItem>());
    flight->initDropItem(m_kind);
    const Vec2 goal = map.getMapPosByScreenPos(g_gameUiStarResourceScreenPos);
    // At 420 a second, a way of 840 takes 2 seconds.
    const float seconds = (goal - getPos()).length() / randomBetween(400, 440);
    picture->setPosition(getPos());
    map.add(picture, z());
    // Runs beside the movement below; both last seconds + lingers.
    picture->start(inOrder({wait(lingers), fadeTo(127, seconds)}));
    picture->start(inOrder({easeOut(moveTo(goal, seconds + lingers), 0.33f), leaveParent(), call([flight] {
                                if (flight)
                                    flight->endAction();
                            })}));
}

vqDropItemJumpComponent::vqDropItemJumpComponent(Vec2 ground, Vec2 speed, int jumpCount)
    : vqObjectComponent("item_jump", MovementQueue)
    , m_groundY(ground.y)
    , m_bounceSpeed(speed.y)
    , m_speed(speed)
    , m_jumpsLeft(jumpCount) {}

void vqDropItemJumpComponent::update(float dt) {
    constexpr float gravity = 800, bounciness = 0.8f;
    m_speed.y -= gravity * dt;
    Vec2 next = getParents()->getPos() + m_speed * dt;
    if (next.y < m_groundY) {
        // The count is tested before it drops: with 2 the item bounces twice and the third landing
        // ends the component. The item then stays at its last place, as the new one isn't set.
        if (m_jumpsLeft-- <= 0)
            return removeMeFromParents();
        next.y = m_groundY;
        // Taken from the last take-off, not from the landing speed, so the frame length doesn't
        // alter it: 300, then 240, then 192.
        m_speed.y = m_bounceSpeed *= bounciness;
    }
    getParents()->setPos(next);
}
