#pragma once
#include "engine/object.h"

inline CVector2<float> g_gameUiStarResourceScreenPos; // where an eaten star flies to

// Something that jumps out of a beaten object and bounces until it is eaten.
class vqDropItem : public vqObject {
public:
    enum Kind { Prisoner, Coin, Heart, Energy, Star }; // all but the star eat themselves; it needs a sprite's name
    enum State { Dropping, MovingToTarget };

    vqDropItem();
    void initItem(int kind, bool flip, CVector2<float> pos, std::string_view sprite, int speedX); // 0: by chance
    void update(float dt) override;
    void eatItem();                            // not in its first moments
    bool isCanEat() const { return m_canEat; } // spare
    int getItemType() const { return m_kind; }
    void setDropState(State state) { m_state = state; } // spare

private:
    canvas::Ptr<vqVwSprite> makePicture() const;
    void jump(float speedX);
    void flyToTheCounter();

    int m_kind = -1;
    std::optional<State> m_state;
    std::string m_spriteName;
    bool m_flip = false, m_canEat = false;
    float m_age = 0;
};

class vqDropItemJumpComponent : public vqObjectComponent {
public:
    vqDropItemJumpComponent(CVector2<float> ground, CVector2<float> speed, int jumpCount);
    void update(float dt) override;

private:
    float m_groundY, m_bounceSpeed;
    CVector2<float> m_speed;
    int m_jumpsLeft;
};

class vqActionEatDropItem : public canvas::Node { // lies on the map while an eaten item flies
public:
    void initDropItem(int kind) { m_kind = kind; }
    int getItemType() const { return m_kind; }
    void endAction() { leave(); }

private:
    int m_kind = -1;
};
