#pragma once
#include "battle/object/unit_component.h"

// A condition that lies on an object for a time. Whoever starts or changes one calls the object's updateDebuffValue().
class vqDebuff : public battle::UnitComponent {
public:
    enum UserType { Debuff = 1, Frozen = 2, Stunned = 4 };
    static constexpr float forEver = -1;
    static constexpr const char* ofAHit = "debuff"; // the name that fire, freeze and disable share: one at a time

    explicit vqDebuff(std::string name);
    virtual void init(float duration, std::string_view sprite, float spriteScale); // again: its time starts anew
    void update(float dt) override;
    virtual void end();                                            // called by its object, unless that ends first
    void setRelativePos(canvas::Vec2 pos) { m_relativePos = pos; } // spare

    battle::Bonus bonus;

protected:
    virtual canvas::Vec2 getDebuffSpritePos() const;
    canvas::Vec2 onBody(canvas::Vec2 offset) const { return offset / owner().scale().x; }
    void hurt(float damage); // without an attacker
    bool hasEnded() const { return m_ended; }
    float getRemainingTime() const { return m_remaining; }
    vqVwSprite* getSprite() const { return m_sprite.get(); }

private:
    void removeSprite();

    float m_duration = forEver, m_remaining = 0;
    bool m_ended = false;
    std::optional<canvas::Vec2> m_relativePos;
    canvas::Weak<vqVwSprite> m_sprite;
};
