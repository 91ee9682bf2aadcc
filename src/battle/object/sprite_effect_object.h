#pragma once
#include "engine/object.h"

// A picture on the field that goes by itself. The registry makes it: addSpriteEffectObject().
class vqSpriteEffectObject : public vqObject {
public:
    static constexpr float forEver = -1, untilItsEnd = -2; // lifetimes beside seconds

    vqSpriteEffectObject();
    bool init(vqVwSprite* sprite, CVector2<float> pos, float lifetime, float fadeTime);
    void update(float dt) override;
    bool isCollidedWithRect(const vqRect<float>&) override { return false; }

private:
    float m_lifetime = forEver, m_fadeTime = 0, m_age = 0;
};
