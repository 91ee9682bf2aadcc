#pragma once
#include "framework/kit/card_list.h"

class vqLayerShopCard;
struct vqShopData;

// The shop's cards side by side, the small ones in pairs above each other. Entries without a card take no room, so an
// index here is that of a card, not of an entry.
class vqLayerShopCardBoard : public vqCommonScrollViewCardList {
public:
    void initLayer(std::span<const vqShopData> entries);
    vqLayerShopCard* getLayerShopCard(int index) const; // null when there is none
    int getClickedCard(canvas::Vec2 at) const override;
    canvas::Vec2 getCardPos(int index) const override;

private:
    std::vector<vqLayerShopCard*> m_cards;
};
