/*
 * Shows a sprite on the field for some seconds, fades it near the end and then removes the object.
 * Two negative lifetimes are markers compared exactly, not durations.
 */
#include "battle/object/sprite_effect_object.h"
#include "battle/object/field.h"

vqSpriteEffectObject::vqSpriteEffectObject() { setObjectType(battle::EffectObject); }

bool vqSpriteEffectObject::init(vqVwSprite* sprite, CVector2<float> pos, float lifetime, float fadeTime) {
    setSprite(sprite);
    setPos(pos);
    m_lifetime = lifetime;
    m_fadeTime = fadeTime;
    return true;
}

void vqSpriteEffectObject::update(float dt) {
    vqObject::update(dt);
    m_age += dt;
    vqVwSpriteCommon* sprite = getSprite();
    if (m_lifetime == forEver)
        return;
    const float left = m_lifetime - m_age;
    // With untilItsEnd, a missing sprite counts as an ended animation, so the object can't stay
    // behind.
    if (m_lifetime == untilItsEnd ? !sprite || sprite->isEndAnimation() : battle::hasRunOut(left))
        remove();
    else if (sprite && m_lifetime != untilItsEnd && left < m_fadeTime)
        sprite->setAlpha(left / m_fadeTime);
}
