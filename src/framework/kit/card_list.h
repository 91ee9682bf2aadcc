// Scrolling lists of cards of one size. A list derives from vqCommonScrollViewCardList, sets the sizes and draws its
// cards.
#pragma once
#include "canvas/scroll.h"

class vqCommonScrollViewCardList;

class vqInventoryListener {
public:
    // `pos` counts from the card's lower left corner; (-1, -1) when no finger chose it.
    virtual void selectInventory(vqCommonScrollViewCardList* list, int index, bool byTouch, canvas::Vec2 pos) = 0;
    virtual void clickInventory(vqCommonScrollViewCardList*, int, bool, canvas::Vec2) {} // a finger landed on the card
    virtual void touchEndInventory(vqCommonScrollViewCardList*, int) {} // and left it again without choosing

protected:
    virtual ~vqInventoryListener() = default;
};

class vqCommonScrollViewCardList : public canvas::Layer {
public:
    bool init();
    void setScrollView(canvas::ScrollView* view) { m_view = view; }
    void setListener(vqInventoryListener* listener) { m_listener = listener; } // a node
    // Works out the size and which way it scrolls; again whenever the number changes.
    void initCommonLayerInfo(int cards);

    virtual int getClickedCard(canvas::Vec2 at) const;      // -1: none
    virtual canvas::Vec2 getCardPos(int index) const;       // its lower left corner
    canvas::Vec2 getCardSize() const { return m_cardSize; } // spare
    void setSelectInventory(int index);                     // spare; chosen by the game

protected:
    virtual void selectInventory(int, bool, canvas::Vec2) {} // a card was chosen

    canvas::Vec2 m_cardSize, m_cardGap;
    int m_columns = 0; // cards go row by row from the top; 0: column by column from the left, in rows
    int m_rows = 0;
    float m_extraHeight = 0; // below the last row

private:
    void ended(const canvas::Touch& touch);
    canvas::Weak<canvas::ScrollView> m_view;
    canvas::Weak<vqInventoryListener> m_listener;
    int m_count = 0, m_touched = -1;
};

namespace framework {
// A list that keeps its cards in the order in which they stand.
template<class Card> class Cards : public vqCommonScrollViewCardList {
public:
    Card* cardAt(int position) const { // null outside the list
        return position >= 0 && size_t(position) < m_cards.size() ? m_cards[size_t(position)] : nullptr;
    }
    std::span<Card* const> cards() const { return m_cards; }
    canvas::ScrollView& scrollView() const { return static_cast<canvas::ScrollView&>(*parent()); } // see addCardList

protected:
    // A card for each item; `fill(card, item)` draws it.
    template<class Items, class Fill> void deal(const Items& items, const Fill& fill) {
        clear();
        m_cards.clear();
        initCommonLayerInfo(int(items.size()));
        for (const auto& item : items) {
            Card* card = add(canvas::build<Card>());
            card->setPosition(getCardPos(int(m_cards.size())));
            m_cards.push_back(card);
            std::invoke(fill, *card, item);
        }
    }

private:
    std::vector<Card*> m_cards; // its children
};
}

class vqWindowCommonScrollViewLayer : public canvas::Layer { // holds the view of a list; scrolls sideways unless told
public:
    void initInventory(canvas::Vec2 position, canvas::Vec2 size);
    canvas::ScrollView* getScrollView() const { return m_view; }

private:
    canvas::ScrollView* m_view = nullptr;
};

// A list on a board, ready to be filled.
template<class List>
List* addCardList(canvas::Node* board, const canvas::Rect& place, vqInventoryListener* listener = nullptr) {
    auto* layer = board->add(canvas::build<vqWindowCommonScrollViewLayer>(), 2);
    layer->initInventory(place.origin(), place.size());
    canvas::Ptr<List> list = canvas::build<List>();
    list->setScrollView(layer->getScrollView());
    list->setListener(listener);
    layer->getScrollView()->setContent(list, list->size());
    return list.get();
}
