#include "puzzle/goods/deal.h"
#include "gamedata/shop.h"
#include "net/trade.h"
#include "platform/analytics.h"
#include "progress/save.h"

namespace puzzle {
namespace {
constexpr int coin = vqGameResourceData::Coin;
}

std::optional<int> Deal::price() const {
    const vqGameDataShop* row = vqGameDataShopManager::the().getCommonGameDataByIndex(goods.row + afterVideo);
    return row ? std::optional(int(row->priceCoin.getValue(coin))) : std::nullopt;
}

bool Deal::isAffordable() const { return price() && vqSave::the().isCanUseAsset(coin, *price()); }

bool Deal::close() const {
    const int coins = price().value();
    const std::string reason = (afterVideo ? "ad_" : "buy_") + std::string(goods.reason);
    if (!net::trade(
            {.price = net::amountOf(coin, coins), .goods = net::amountOf(goods.asset, amount()), .reason = reason}))
        return false;
    trackEventLogCoinUse(goods.coinUse, amount(), coins, vqSave::the().getAsset(coin));
    trackEventLogByType("spend_virtual_currency", coins, 0, "coin", goods.name);
    return true;
}
}
