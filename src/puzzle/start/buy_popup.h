#pragma once
#include "puzzle/start/items.h"
#include "puzzle/start/sheet.h"

namespace prestage {

// Sells a few of an item for coins, or many for coins and a video.
class BuyPopup : public Sheet {
public:
    bool init(const Item& item, Clicked clicked);
    void redrawBuyBtn(); // a price that the player can't pay is red

private:
    const Item* m_item = nullptr;
};

// What was bought stands in the light for a moment.
class BoughtShow : public Sheet {
public:
    bool init(const Deal& deal);
};
}
