#include "puzzle/flow/items/window_buy_item.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "platform/video.h"
#include "progress/save.h"
#include "puzzle/flow/items/explanation.h"
#include "puzzle/flow/panel.h"

using namespace canvas;
using namespace framework;

namespace puzzle {
namespace {
enum { Ribbon, Bargain, Few, Many };
constexpr int coin = vqGameResourceData::Coin;
constexpr Ink onGoods{{255, 255, 255}, {96, 85, 64}, 4};

constexpr auto lookOf(const char* title, const char* thing) {
    return table(board("ui/Board_N_J02", 1097, 780), picture("ui/Title_N_B.png").at(548, 698).as(Ribbon),
                 label(title, 60, onTitle).at(517, 99).fit(700).in(Ribbon),
                 pictureButton(WindowBuyItem::Close, "ui/Btn_N_Close02.png").at(1000, 728),
                 slice("ui/Board_popup02_34.34.02", 262, 262).at(354, 390), picture(thing).at(354, 396),
                 label("", 54, onGoods).at(432, 300).as(Few), slice("ui/Board_popup03_34.34.02", 262, 262).at(742, 390),
                 picture(thing).at(742, 396), label("", 54, onGoods).at(806, 300).as(Many),
                 picture("ui/icn_store03.png").at(614, 507).scale(0.85f).as(Bargain),
                 label("msg_300", 38, {{255, 255, 255}, {154, 28, 28}, 3}).at(87, 92).fit(130).in(Bargain));
}
constexpr auto hammers = lookOf("shopadd_desc_38", "ui/Icn_L_stageitemhem.png");
constexpr auto buddies = table(lookOf("shopadd_desc_39", "ui/Icn_L_stageitem_buddy.png"),
                               pictureButton(WindowBuyItem::Info, "ui/Icn_info.png").at(130, 570).scale(0.7f),
                               label("msg_303", 48, onTitle).at(82, 42).fit(130).in(WindowBuyItem::Info));

void list(Node* parent, Item::Kind kind) {
    openWindow<WindowBuyItem>(parent, kind, [](const Pack&) {});
}
const ListedWindow listedHammers("buy hammers", [](Node* parent) { list(parent, Item::Hammer); });
const ListedWindow listedBuddies("buy buddies", [](Node* parent) { list(parent, Item::Buddy); });
}

void WindowBuyItem::initWindow(Item::Kind kind, Chosen chosen) {
    m_kind = kind;
    m_chosen = std::move(chosen);
    kind == Item::Hammer ? lay(hammers) : lay(buddies);
    widgets.setText(Few, "x" + std::to_string(threeOf(kind).count));
    widgets.setText(Many, "x" + std::to_string(tenOf(kind).count));
    redrawBuyBtn();
    addCoinBar(*this, 408, 127);
    updateEachStep();
}

int WindowBuyItem::numberOf(const Pack& pack) const {
    return (m_kind == Item::Hammer ? ThreeHammers : ThreeBuddies) + (pack.row == tenOf(m_kind).row);
}

void WindowBuyItem::redrawBuyBtn() {
    m_coins = vqSave::the().getAsset(coin);
    const auto addButton = [&](const Pack& pack, const char* face, float x, float priceX) {
        const int number = numberOf(pack);
        widgets.remove(number);
        widgets.lay(table(pictureButton(number, face).at(x, 135), icon(coin).at(312, 78).in(number)));
        widgets.add(label("", 64, priceInk(pack.isAffordable())).at(priceX, 78).fit(136).in(number),
                    pack.price() ? std::to_string(*pack.price()) : "-");
    };
    addButton(threeOf(m_kind), "ui/Btn_stagestart_02.png", 354, 160);
    addButton(tenOf(m_kind), "ui/Btn_stagestart_01.png", 742, 188);
    widgets.add(picture("ui/Icn_stagestart.png").at(66, 78).in(numberOf(tenOf(m_kind))));
    platform::loadVideoIfNoneIsReady();
}

void WindowBuyItem::update(float) {
    if (m_coins != vqSave::the().getAsset(coin)) // the shop was open
        redrawBuyBtn();
}

void WindowBuyItem::clicked(int number) {
    if (number == Close)
        return vqWindowCommon::clicked(number);
    if (number == Info)
        return explain(m_explanation, *this, "msg_304", app::window() / 2 + Vec2{-250, 90} * getGameUiScale());
    const Chosen chosen = m_chosen; // it may close this window
    chosen(number == numberOf(tenOf(m_kind)) ? tenOf(m_kind) : threeOf(m_kind));
}
}
