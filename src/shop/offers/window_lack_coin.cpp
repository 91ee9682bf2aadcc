#include "shop/offers/window_lack_coin.h"
#include "framework/kit/buttons.h"
#include "framework/kit/window_common.h"
#include "gamedata/assets.h"
#include "gamedata/config.h"
#include "gamedata/string_table.h"
#include "shop/store/window_shop.h"

using namespace canvas;
using namespace framework;

namespace {
constexpr int toShop = 100;
constexpr auto look = table(cornerClose(1097, 792), picture("ui/img_store_coin02.png").at(548, 545).scale(0.9f).z(2));
const ListedWindow listed("too few coins", [](Node* parent) { openWindow<vqWindowLackCoin>(parent, vqPopupAnswer()); });
}

int vqWindowLackCoin::initWindow(vqPopupAnswer answer) {
    const int id = initPopup(Board::Neo2, std::move(answer));
    const vqStringManager& texts = vqStringManager::the();
    setTitle(textOf("msg_79"));
    setMessage(textOf("msg_80") + "|" + texts.format("msg_89", vqGameDataConfig::the().testChargeCoin), 40);
    widgets.lay(look);
    widgets.addButton(place(toShop).at(548, 120), makePurchaseButton(vqGameResourceData::Coin, false));
    return id;
}

void vqWindowLackCoin::clicked(int number) {
    if (number != toShop)
        return vqWindowCommonPopup::clicked(number);
    tabSound();
    vqWindowShop::make(parent(), modalHeight, vqWindowShop::Normal);
}
