#pragma once
#include "battle/object/damage.h"
#include "engine/object.h"

// A patch of the floor that hurts who stands in it: at once, and then each second.
class vqFloorEffect : public vqObject {
public:
    // A duration below 0 never ends. Its maker puts it on the map.
    static canvas::Ptr<vqFloorEffect> make(canvas::Vec2 pos, float radius, float duration,
                                           std::string_view effectSprite, std::string hitSprite, const vqDamageData&,
                                           const vqFactionForSearch&);
    vqFloorEffect();
    void update(float dt) override;
    void sendDamageToEnemies();

private:
    std::optional<float> m_remaining;
    float m_untilDamage = 0;
    battle::Splash m_splash;
    vqDamageData m_damage;
    std::string m_hitSprite;
};
