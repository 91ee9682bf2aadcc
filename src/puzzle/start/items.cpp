#include "puzzle/start/items.h"
#include "framework/game.h"
#include "platform/analytics.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/goods/window_buy_item.h"

namespace prestage {
namespace {
using Asset = vqGameResourceData;
using Player = vqGameProgressData;
using enum platform::CoinUse;

constexpr puzzle::Goods hiscoring{
    Asset::PreItem1,    801, CoinsForHighScoring, "HISCORING", "hiscoring", "shopadd_desc_34", "puzzle_item_main_01",
    "ui/Icn_XL_ice.png"};
constexpr puzzle::Goods drink{
    Asset::PreItem3,      803, CoinsForDrink, "DRINK", "drink", "shopadd_desc_35", "puzzle_item_main_02",
    "ui/Icn_XL_drink.png"};
constexpr puzzle::Goods watch{
    Asset::PreItem4,      805, CoinsForWatch, "WATCH", "watch", "shopadd_desc_36", "puzzle_item_main_03",
    "ui/Icn_XL_watch.png"};
constexpr puzzle::Goods potato{
    Asset::PreItem2,       807, CoinsForPotato, "POTATO", "potato", "shopadd_desc_37", "puzzle_item_main_04",
    "ui/Icn_XL_potato.png"};

template<int place> void sell(canvas::Node* parent) { openWindow<puzzle::WindowBuyItem>(parent, items[place]); }
const framework::ListedWindow listed[] = {
    {"buy ices", sell<0>}, {"buy drinks", sell<1>}, {"buy watches", sell<2>}, {"buy potatoes", sell<3>}};
}

const std::array<Item, 4> items{{
    {hiscoring, Player::selectItemHiscoring, stages::hiscoring, once::HiscoringLesson, "ui/Icn_itemc01.png",
     "ui/Icn_itemc_02.png"},
    {drink, Player::selectItemDrink, stages::drink, once::DrinkLesson, "ui/Icn_EnergyDrink.png",
     "ui/Icn_EnergyDrink_02.png"},
    {watch, Player::selectItemWatch, stages::watch, once::WatchLesson, "ui/Icn_MWatch.png", "ui/Icn_MWatch_02.png"},
    {potato, Player::selectItemPotato, stages::potato, once::PotatoLesson, "ui/Icn_Potato.png", "ui/Icn_Potato_02.png"},
}};

int Item::place() const { return int(this - items.data()); }
bool Item::isOpenOn(int stage) const { return stage >= opensAt && !vqGame::checkIsTutorial(stage); }
bool Item::givesMoves() const { return flag == Player::selectItemWatch; }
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
