#pragma once
#include "framework/kit/card_list.h"

namespace collection {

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
            fill(*card, item);
        }
    }

private:
    std::vector<Card*> m_cards; // its children
};
}
