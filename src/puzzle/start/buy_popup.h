#pragma once
#include "puzzle/start/items.h"
#include "puzzle/start/sheet.h"

namespace prestage {

// Offers the two deals of an item.
class BuyPopup : public Sheet {
public:
    bool init(const Item& item, Clicked clicked);
    void redrawBuyBtn();

private:
    const Item* m_item = nullptr;
};
}
