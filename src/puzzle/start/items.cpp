#include "puzzle/start/items.h"
#include "framework/game.h"
#include "platform/analytics.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace prestage {
namespace {
using Asset = vqGameResourceData;
using Player = vqGameProgressData;

constexpr puzzle::Goods hiscoring{
    Asset::PreItem1,    801, 802, platform::CoinsForHighScoring, "HISCORING", "hiscoring", "shopadd_desc_34",
    "ui/Icn_XL_ice.png"};
constexpr puzzle::Goods drink{
    Asset::PreItem3, 803, 804, platform::CoinsForDrink, "DRINK", "drink", "shopadd_desc_35", "ui/Icn_XL_drink.png"};
constexpr puzzle::Goods watch{
    Asset::PreItem4, 805, 806, platform::CoinsForWatch, "WATCH", "watch", "shopadd_desc_36", "ui/Icn_XL_watch.png"};
constexpr puzzle::Goods potato{
    Asset::PreItem2, 807, 808, platform::CoinsForPotato, "POTATO", "potato", "shopadd_desc_37", "ui/Icn_XL_potato.png"};
}

const std::array<Item, 4> items{{
    {hiscoring, Player::selectItemHiscoring, stages::hiscoring, once::HiscoringLesson, "ui/Icn_itemc01.png",
     "ui/Icn_itemc_02.png", "puzzle_item_main_01"},
    {drink, Player::selectItemDrink, stages::drink, once::DrinkLesson, "ui/Icn_EnergyDrink.png",
     "ui/Icn_EnergyDrink_02.png", "puzzle_item_main_02"},
    {watch, Player::selectItemWatch, stages::watch, once::WatchLesson, "ui/Icn_MWatch.png", "ui/Icn_MWatch_02.png",
     "puzzle_item_main_03"},
    {potato, Player::selectItemPotato, stages::potato, once::PotatoLesson, "ui/Icn_Potato.png", "ui/Icn_Potato_02.png",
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
}
