#include "puzzle/flow/items/packs.h"
#include "gamedata/shop.h"
#include "platform/analytics.h"
#include "progress/save.h"
#include "puzzle/flow/booking.h"
#include "puzzle/flow/luggage.h"

namespace puzzle {
Pack threeOf(Item::Kind kind) {
    return kind == Item::Hammer ? Pack{kind, 3, 809, "buy_hammer"} : Pack{kind, 3, 811, "buy_nmm"};
}

Pack tenOf(Item::Kind kind) {
    return kind == Item::Hammer ? Pack{kind, 10, 810, "ad_hammer"} : Pack{kind, 10, 812, "ad_nmm"};
}

std::optional<int> Pack::price() const {
    const vqGameDataShop* offer = vqGameDataShopManager::the().getCommonGameDataByIndex(row);
    return offer ? std::optional(int(offer->priceCoin.getValue(vqGameResourceData::Coin))) : std::nullopt;
}

bool Pack::isAffordable() const { return price() && vqSave::the().isCanUseAsset(vqGameResourceData::Coin, *price()); }

void buy(const Pack& pack) {
    const int price = pack.price().value_or(0);
    const bool isHammer = pack.kind == Item::Hammer;
    trade(price, slotOf(pack.kind), pack.count, pack.reason);
    trackEventLogCoinUse(isHammer ? platform::CoinsForHammer : platform::CoinsForBuddy, pack.count, price,
                         vqSave::the().getAsset(vqGameResourceData::Coin));
    trackEventLogByType("spend_virtual_currency", price, 0, "coin", isHammer ? "HAMMER" : "NMM_CHANCE");
}
}
