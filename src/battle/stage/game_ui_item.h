#pragma once
#include "canvas/picture.h"
#include "canvas/text.h"
#include "engine/types.h"

// A card of the bar: something that is used at a place on the screen, and then cools down. Its picture goes with it.
class vqGameUiItem {
public:
    vqGameUiItem() = default;
    vqGameUiItem(const vqGameUiItem&) = delete;
    virtual ~vqGameUiItem();

    virtual void update(float dt);
    bool isCanUseItem() const { return getRefusal().empty(); }
    bool isCanUseItem(canvas::Vec2 screenPos) const { return getRefusal(screenPos).empty(); }
    // Why not now, or not there: the key of what the player is told.
    virtual std::string_view getRefusal() const { return m_cooltime > 0 ? "msg_battle_rests" : ""; }
    virtual std::string_view getRefusal(canvas::Vec2 screenPos) const = 0;
    virtual bool useItem(canvas::Vec2 screenPos) = 0;                // false: refused
    virtual CVector2<int> getTile(canvas::Vec2 screenPos) const = 0; // where he would stand; may be NO_DECK_TILE
    virtual std::string_view selectInventory() = 0; // it was tapped; the key of what the player is told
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
