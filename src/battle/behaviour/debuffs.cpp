/*
 * Gives the debuffs their effects: stun and freeze forbid actions, fire and work drain health at
 * intervals, disable slows. The overrides leave clock and sprite to their base, and freeze builds
 * on stun. Because debuffs can overlap, stun and freeze ask for the owner's debuff types before
 * they undo anything.
 */
#include "battle/behaviour/debuffs.h"
#include "battle/stage/stage_progress_defense.h"
#include "gamedata/config.h"

using namespace battle;

vqDebuffStun::vqDebuffStun(std::string name)
    : vqDebuff(std::move(name)) {
    addComponentUserType(Stunned);
}

void vqDebuffStun::init(float duration, std::string_view sprite, float spriteScale) {
    vqDebuff::init(duration, sprite, spriteScale);
    bonus.canAction = false;
    if (owner().getGameObjectData().isSpine)
        owner().setSpriteState("Stun");
}

void vqDebuffStun::end() {
    // This works only if the owner's types no longer include this debuff when end() runs;
    // otherwise the waiting pose would not come back.
    if (owner().getGameObjectData().isSpine && !owner().hasDied() && !(owner().getDebuffUserType() & Stunned))
        owner().showWaitState();
    vqDebuff::end();
}

vqDebuffFreeze::vqDebuffFreeze(std::string name)
    : vqDebuffStun(std::move(name)) {
    addComponentUserType(Frozen);
}

void vqDebuffFreeze::init(float duration, std::string_view sprite, float spriteScale) {
    constexpr float drawnForWidth = 120;
    // The sprite grows with wide bodies but does not shrink for narrow ones: width 240 doubles it,
    // width 60 leaves it as it is.
    vqDebuffStun::init(duration, sprite, spriteScale * std::max(owner().getBodySize().x / drawnForWidth, 1.f));
    owner().setAnimationRatio(0);
}

void vqDebuffFreeze::update(float dt) {
    constexpr float thawSeconds = 1;
    vqDebuffStun::update(dt);
    // The exchange lets the switch to "end" happen only once.
    if (hasRunOut(getRemainingTime() - thawSeconds) && !std::exchange(m_thaws, true) && getSprite())
        getSprite()->setSpriteState("end");
}

void vqDebuffFreeze::end() {
    if (!(owner().getDebuffUserType() & Frozen)) // else a second one holds on
        owner().setAnimationRatio(1);
    vqDebuffStun::end();
}

void vqDebuffFire::initDebuffFire(float duration, float damagePerTick, float tickInterval, std::string_view sprite) {
    init(duration, sprite.empty() ? "effect_237" : sprite, 1);
    m_damage = damagePerTick;
    m_interval = tickInterval;
    // Counting from 0 makes the first damage wait a full interval.
    m_timer = 0;
}

void vqDebuffFire::update(float dt) {
    // Damage goes first, because the base update may remove this component, and hurt() needs the
    // owner.
    if (tick(m_timer, dt, m_interval))
        hurt(m_damage);
    vqDebuff::update(dt);
}

void vqDebuffWorkHp::update(float dt) {
    vqDebuff::update(dt);
    if (tick(m_timer, dt, vqStageProgressDefense::getCheckRealTickInMap()))
        hurt(owner().getWorkHp() * vqGameDataConfig::the().checkTickInMapMin / 1000);
}

void vqDebuffDisable::init(float duration, std::string_view sprite, float spriteScale) {
    vqDebuff::init(duration, sprite, spriteScale);
    bonus.moveSpeedRatio = -0.5f;
}
