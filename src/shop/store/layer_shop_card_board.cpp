#include "shop/store/layer_shop_card_board.h"
#include "engine/logger.h"
#include "shop/store/layer_shop_card.h"

using namespace canvas;
using shop::BoxSize;

namespace {
constexpr float upperHalf = 444, height = 869, gap = 20;
constexpr float coinWidth = 438, starWidth = 565, setWidth = 468;
}

void vqLayerShopCardBoard::initLayer(std::span<const vqShopData> entries) {
    setAnchor({0, 0});
    Vec2 slot;
    bool upperIsFree = true;
    for (const vqShopData& entry : entries) {
        const BoxSize size = shop::boxSizeOf(entry.shopIndex);
        if (size == BoxSize::None) {
            vqLogger::the().log(vqLogger::Error, "shop_ad.csv: row %d is missing or has no box size, and gets no card",
                                entry.shopIndex);
            continue;
        }
        if (size == BoxSize::Coin)
            slot.y = std::exchange(upperIsFree, !upperIsFree) ? upperHalf : 0;
        vqLayerShopCard* card = m_cards.emplace_back(add(build<vqLayerShopCard>()));
        card->initCard(entry);
        card->setPosition(slot);
        slot.x += size == BoxSize::Star ? starWidth : size == BoxSize::Set ? setWidth : upperIsFree ? coinWidth : 0;
    }
    setSize({slot.x + (upperIsFree ? 0 : coinWidth) - gap, height}); // a last card without a partner can be reached too
}

vqLayerShopCard* vqLayerShopCardBoard::getLayerShopCard(int index) const {
    return index >= 0 && size_t(index) < m_cards.size() ? m_cards[size_t(index)] : nullptr;
}

Vec2 vqLayerShopCardBoard::getCardPos(int index) const {
    const vqLayerShopCard* card = getLayerShopCard(index);
    return card ? card->position() : Vec2{};
}

int vqLayerShopCardBoard::getClickedCard(Vec2 at) const {
    const auto found = std::ranges::find_if(m_cards, [at](const vqLayerShopCard* card) {
        return Rect{card->position().x, card->position().y, card->size().x, card->size().y}.contains(at);
    });
    return found == m_cards.end() ? -1 : int(found - m_cards.begin());
}
