#include "puzzle/start/items.h"
#include "framework/game.h"
#include "gamedata/shop.h"
#include "net/requests.h"
#include "platform/analytics.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace prestage {
namespace {
using Asset = vqGameResourceData;
using Player = vqGameProgressData;

void report(int slot, int64_t amount, bool isUse, std::string_view reason) {
    Asset change;
    change.setValue(slot, amount);
    netSendAddAsset(change, isUse, nullptr, reason);
}
}

const std::array<Item, 4> items{{
    {Asset::PreItem1, Player::selectItemHiscoring, stages::hiscoring, once::HiscoringLesson, 801, 802,
     platform::CoinsForHighScoring, "HISCORING", "hiscoring", "ui/Icn_itemc01.png", "ui/Icn_itemc_02.png",
     "ui/Icn_XL_ice.png", "shopadd_desc_34", "puzzle_item_main_01"},
    {Asset::PreItem3, Player::selectItemDrink, stages::drink, once::DrinkLesson, 803, 804, platform::CoinsForDrink,
     "DRINK", "drink", "ui/Icn_EnergyDrink.png", "ui/Icn_EnergyDrink_02.png", "ui/Icn_XL_drink.png", "shopadd_desc_35",
     "puzzle_item_main_02"},
    {Asset::PreItem4, Player::selectItemWatch, stages::watch, once::WatchLesson, 805, 806, platform::CoinsForWatch,
     "WATCH", "watch", "ui/Icn_MWatch.png", "ui/Icn_MWatch_02.png", "ui/Icn_XL_watch.png", "shopadd_desc_36",
     "puzzle_item_main_03"},
    {Asset::PreItem2, Player::selectItemPotato, stages::potato, once::PotatoLesson, 807, 808, platform::CoinsForPotato,
     "POTATO", "potato", "ui/Icn_Potato.png", "ui/Icn_Potato_02.png", "ui/Icn_XL_potato.png", "shopadd_desc_37",
     "puzzle_item_main_04"},
}};

int Item::place() const { return int(this - items.data()); }
bool Item::isOpenOn(int stage) const { return stage >= opensAt && !vqGame::checkIsTutorial(stage); }
bool Item::isChosen() const { return player().puzzleStartFlags[size_t(flag)]; }
int64_t Item::owned() const { return vqSave::the().getAsset(asset); }

bool Item::isFree() const {
    return flag == Player::selectItemHiscoring && vqBuffManager::the().isExistBuff(BUFF_ROCKET_ICE_CREAM_NO_SPEND);
}

const Item* itemOfButton(int button, int first) {
    const auto found = std::ranges::find(items, button, [first](const Item& item) { return item.button(first); });
    return found == items.end() ? nullptr : &*found;
}

std::optional<int64_t> Deal::price() const {
    const auto* row = vqGameDataShopManager::the().getCommonGameDataByIndex(afterVideo ? item.videoRow : item.coinRow);
    return row ? std::optional(row->priceCoin.getValue(Asset::Coin)) : std::nullopt;
}

bool Deal::isAffordable() const { return price() && vqSave::the().isCanUseAsset(Asset::Coin, *price()); }

void Deal::close() const {
    vqSave& save = vqSave::the();
    const int coins = int(price().value());
    const std::string reason = (afterVideo ? "ad_" : "buy_") + std::string(item.reason);
    save.useAsset(Asset::Coin, coins);
    report(Asset::Coin, coins, true, reason);
    save.addAsset(item.asset, amount());
    report(item.asset, amount(), false, reason);
    save.saveGame(false);
    trackEventLogCoinUse(item.coinUse, amount(), coins, save.getAsset(Asset::Coin));
    trackEventLogByType("spend_virtual_currency", coins, 0, "coin", item.name);
}
}
