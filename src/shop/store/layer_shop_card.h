#pragma once
#include "framework/kit/widgets.h"
#include "progress/records.h"

namespace shop {
enum BuiltInCard { VideoCard = -4, FreeCoinCard = -3, MoreCard = -2 }; // stand where offers have their row's index
enum class BoxSize { None, Coin, Star, Set };
BoxSize boxSizeOf(int shopIndex); // None: there is no card for it
}

// One card of the shop: an offer, or one of those that the front page adds.
class vqLayerShopCard : public canvas::Layer {
public:
    void initCard(const vqShopData& entry);
    void update(float dt) override; // the time that is left
    int shopIndex() const { return m_entry.shopIndex; }

private:
    void layBuiltIn();
    void layCoins(const vqGameDataShop& row);
    void layStars(const vqGameDataShop& row);
    void laySet(const vqGameDataShop& row);
    void addTimeLimit(const vqGameDataShop& row);
    void addCoinAmount(const vqGameDataShop& row, float room, float y);
    void addRewards(const vqGameDataShop& row);
    void addMarks(const vqGameDataShop& row, bool isSet);
    void addPrice(const vqGameDataShop& row, canvas::Vec2 at);
    void useBoard(const framework::Widget& board); // all that follows lies on it

    vqShopData m_entry;
    framework::Widgets m_widgets;
};
