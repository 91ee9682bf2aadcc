/*
 * Registers itself as a floor object and hurts those within its radius in its first step and then
 * once a second, until its time, if it has one, runs out.
 */
#include "battle/arsenal/floor_effect.h"
#include "battle/object/default_object.h"
#include "battle/object/effects.h"

using namespace battle;

vqFloorEffect::vqFloorEffect() {
    setObjectType(FloorObject);
    registry().addObject(this);
}

canvas::Ptr<vqFloorEffect> vqFloorEffect::make(Vec2 pos, float radius, float duration, std::string_view effectSprite,
                                               std::string hitSprite, const vqDamageData& damage,
                                               const vqFactionForSearch& faction) {
    canvas::Ptr<vqFloorEffect> floor = canvas::build<vqFloorEffect>();
    // A negative duration leaves m_remaining empty, and update then never counts it down.
    if (duration >= 0)
        floor->m_remaining = duration;
    floor->m_splash = {.faction = faction, .range = radius};
    floor->m_damage = damage;
    floor->m_hitSprite = std::move(hitSprite);
    floor->setPos(pos);
    floor->setDrawPriority(floorEffectHeight);
    floor->setSprite(makeSprite(effectSprite));
    return floor;
}

void vqFloorEffect::update(float dt) {
    vqObject::update(dt);
    if (m_remaining && hasRunOut(*m_remaining -= dt))
        remove();
    if (!hasRunOut(m_untilDamage -= dt))
        return;
    sendDamageToEnemies();
    // Set anew and not added to, so a step of 2.5 seconds still hurts just once.
    m_untilDamage = 1;
}

void vqFloorEffect::sendDamageToEnemies() {
    m_damage.hitPos = getPos();
    Hits hits;
    // With no direct target, the splash alone picks the victims.
    vqDefaultObject::sendDamageToTarget(nullptr, m_damage, nullptr, m_splash, hits);
    for (const vqSendDamageResult& hit : hits)
        flash(*hit.target, m_hitSprite, {}, onBodyHeight);
}
