// What follows a finger over the deck.
#pragma once
#include "canvas/node.h"

class vqDefaultObject;
class vqGameUiItem;

class vqGameUiUseDragItem { // a card's picture, red where the card can't be used; else a light lies on his tile
public:
    vqGameUiUseDragItem(vqGameUiItem& card, const canvas::Touch&);
    vqGameUiUseDragItem(const vqGameUiUseDragItem&) = delete;
    ~vqGameUiUseDragItem();
    void onTouchMoved(const canvas::Touch&);
    bool onTouchEnded(const canvas::Touch&);   // whether the card was used
    void removeRangeSprite(float seconds = 0); // in its last second it fades

private:
    vqGameUiItem& m_card;
    canvas::Weak<canvas::Node> m_picture, m_light;
};

class vqGameUiMoveUnitInMap { // somebody who stood on the deck; he may die meanwhile
public:
    vqGameUiMoveUnitInMap(vqDefaultObject& unit, canvas::Vec2 grip); // grip: from where he is moved to the finger
    void onTouchMoved(const canvas::Touch&);
    void onTouchEnded(const canvas::Touch&); // on a free tile, else where he came from
    void putBack();

private:
    canvas::Vec2 getPlace(const canvas::Touch&) const;

    int64_t m_id;
    canvas::Vec2 m_from, m_grip;
};
