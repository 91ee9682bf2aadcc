#pragma once
#include "canvas/picture.h"
#include "canvas/text.h"

// A card of the bar: something that is used at a place on the screen, and then cools down. Its picture goes with it.
class vqGameUiItem {
public:
    vqGameUiItem() = default;
    vqGameUiItem(const vqGameUiItem&) = delete;
    virtual ~vqGameUiItem();

    virtual void update(float dt);
    virtual bool isCanUseItem() const { return m_cooltime <= 0; }
    virtual bool isCanUseItem(canvas::Vec2 screenPos) const = 0;
    virtual bool useItem(canvas::Vec2 screenPos) = 0; // false: refused
    virtual void selectInventory() = 0;               // it was tapped
    virtual canvas::Ptr<canvas::Node> getSpriteForDrag() const { return nullptr; }
    canvas::Node* getCardSprite() const { return m_card.get(); }

    virtual float getCooltime() const = 0;
    float getRemainCooltime() const { return m_cooltime; }
    void useCooltime() { m_cooltime = getCooltime(); }
    void resetCooltime() { m_cooltime = 0; }

protected:
    virtual bool isShowDisableItem() const { return false; }

    canvas::Weak<canvas::Node> m_card;
    canvas::Gauge* m_gauge = nullptr; // both lie on the card
    canvas::Text* m_cooltimeLabel = nullptr;

private:
    void updateCooltimeGauge();
    float m_cooltime = 0;
};
