// The offers and notices that greet the player in the town, one after the other.
#pragma once
#include "canvas/node.h"
#include <deque>

namespace town {

class StartPopups {
public:
    enum Kind {
        FirstForcedOffer,
        SecondForcedOffer,
        SeasonPromotion,
        ShopPromotion,
        ShopPackage,
        ShopRecommendation,
        SeasonTicketEnd,
        EventWindow,
        StoryWindow,
        Farewell, // after the last stage
        Community
    };
    struct Entry {
        Kind kind;
        int event = -1;
        bool operator==(const Entry&) const = default;
    };

    void reserve(); // those that are due, in place of those that wait; not during a cutscene
    void openNext(canvas::Node* parent);
    const std::deque<Entry>& waiting() const { return m_waiting; }

private:
    void reserveIf(bool due, Kind kind);
    void reserveAfterStage();
    void reserveOffers();
    void reserveEvent();

    std::deque<Entry> m_waiting;
};
}
