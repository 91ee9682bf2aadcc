#include "puzzle/flow/items/window_buy_item.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "platform/analytics.h"
#include "progress/save.h"
#include "puzzle/flow/items/explanation.h"
#include "puzzle/goods/stall.h"
#include "puzzle/view/panel.h"

using namespace canvas;
using namespace framework;

namespace puzzle {
namespace {
enum { Middle };
constexpr int coin = vqGameResourceData::Coin;

constexpr auto look = table(board("ui/Board_N_J02", 1097, 780), place(Middle).at(548, 390));
constexpr auto info = table(pictureButton(WindowBuyItem::Info, "ui/Icn_info.png").at(-432, 180).scale(0.8f),
                            label("msg_303", 48, onTitle).at(82, 42).fit(130).in(WindowBuyItem::Info));

void list(Node* parent, Item::Kind kind) {
    openWindow<WindowBuyItem>(parent, kind, [](const Deal&) {});
}
const ListedWindow listedHammers("buy hammers", [](Node* parent) { list(parent, Item::Hammer); });
const ListedWindow listedBuddies("buy buddies", [](Node* parent) { list(parent, Item::Buddy); });
}

const Goods& goodsOf(Item::Kind kind) {
    static constexpr Goods hammers{
        vqGameResourceData::InGameItem1, 809, 810, platform::CoinsForHammer, "HAMMER", "hammer", "shopadd_desc_38",
        "ui/Icn_L_stageitemhem.png"};
    static constexpr Goods buddies{
        vqGameResourceData::InGameItem2, 811, 812, platform::CoinsForBuddy, "NMM_CHANCE", "nmm", "shopadd_desc_39",
        "ui/Icn_L_stageitem_buddy.png"};
    return kind == Item::Hammer ? hammers : buddies;
}

void WindowBuyItem::initWindow(Item::Kind kind, Chosen chosen) {
    m_kind = kind;
    m_chosen = std::move(chosen);
    lay(look);
    m_stall.start(widgets.node(Middle), [this](int number) { clicked(number); });
    m_stall.lay(ribbonWithClose(Close));
    layGoods(m_stall, goodsOf(kind));
    if (kind == Item::Buddy)
        m_stall.lay(info);
    redrawBuyBtn();
    addCoinBar(*this, 408, 127);
    updateEachStep();
}

void WindowBuyItem::redrawBuyBtn() {
    const bool isHammer = m_kind == Item::Hammer;
    m_coins = vqSave::the().getAsset(coin);
    layPriceButton(m_stall, {goodsOf(m_kind), false}, isHammer ? ThreeHammers : ThreeBuddies);
    layPriceButton(m_stall, {goodsOf(m_kind), true}, isHammer ? TenHammers : TenBuddies);
}

void WindowBuyItem::update(float) {
    if (m_coins != vqSave::the().getAsset(coin)) // the shop was open
        redrawBuyBtn();
}

void WindowBuyItem::clicked(int number) {
    if (number == Close)
        return vqWindowCommon::clicked(number);
    if (number == Info)
        return explain(m_explanation, *this, "msg_304", app::window() / 2 + Vec2{-96, 196} * getGameUiScale());
    const Chosen chosen = m_chosen; // it may close this window
    chosen({goodsOf(m_kind), number == TenHammers || number == TenBuddies});
}
}
