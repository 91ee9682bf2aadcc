#include "puzzle/start/buy_popup.h"

using namespace canvas;

namespace prestage {

bool BuyPopup::init(const Item& item, Clicked clicked) {
    Sheet::init(std::move(clicked));
    m_item = &item;
    cover(build<ColorLayer>(Rgb{0, 0, 0}, uint8_t(120)));
    widgets.lay(ribbonBoard(CloseBuying));
    puzzle::layGoods(widgets, item);
    redrawBuyBtn();
    return true;
}

void BuyPopup::redrawBuyBtn() {
    puzzle::layPriceButton(widgets, {*m_item, true}, m_item->button(FirstVideoOffer));
    puzzle::layPriceButton(widgets, {*m_item, false}, m_item->button(FirstCoinOffer));
}
}
