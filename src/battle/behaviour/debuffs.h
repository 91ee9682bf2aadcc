// The debuffs that hits and work bring.
#pragma once
#include "battle/behaviour/debuff.h"

// Forbids actions through its bonus, and holds spine figures in the "Stun" pose until the last
// stun on them ends.
class vqDebuffStun : public vqDebuff {
public:
    explicit vqDebuffStun(std::string name);
    void init(float duration, std::string_view sprite, float spriteScale) override;
    void end() override;

protected:
    // Unlike the base, this ignores a position given to setRelativePos().
    canvas::Vec2 getDebuffSpritePos() const override { return onBody(owner().getHeadPos()); }
};

// It carries the Stunned type as well as Frozen. So a freeze keeps an ending stun from restoring
// the pose, while a plain stun does not keep the animation halted.
class vqDebuffFreeze : public vqDebuffStun { // the figure stands still too
public:
    explicit vqDebuffFreeze(std::string name);
    void init(float duration, std::string_view sprite, float spriteScale) override;
    void update(float dt) override;
    void end() override;

private:
    canvas::Vec2 getDebuffSpritePos() const override { return onBody(owner().getBottomPos()); }
    bool m_thaws = false;
};

// Start it with initDebuffFire(): init() alone leaves the damage at 0.
class vqDebuffFire : public vqDebuff {
public:
    using vqDebuff::vqDebuff;
    void initDebuffFire(float duration, float damagePerTick, float tickInterval, std::string_view sprite);
    void update(float dt) override;

private:
    canvas::Vec2 getDebuffSpritePos() const override { return onBody(owner().getBottomPos()); }
    float m_damage = 0, m_interval = 0, m_timer = 0;
};

class vqDebuffWorkHp : public vqDebuff { // the player's people tire for as long as they are on the deck
public:
    using vqDebuff::vqDebuff;
    void update(float dt) override;

private:
    float m_timer = 0;
};

// It leaves bonus.canAction alone, so unlike a stun it does not itself forbid actions.
class vqDebuffDisable : public vqDebuff { // half the speed
public:
    using vqDebuff::vqDebuff;
    void init(float duration, std::string_view sprite, float spriteScale) override;
};
