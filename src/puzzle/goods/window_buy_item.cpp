#include "puzzle/goods/window_buy_item.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "engine/language.h"
#include "framework/kit/looks.h"
#include "framework/kit/node_helpers.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "progress/save.h"
#include "puzzle/start/sheet.h"
#include "puzzle/view/panel.h"
#include "shop/store/window_shop.h"

using namespace canvas;
using namespace framework;

namespace puzzle {
namespace {
enum { Bargain = 1, Use };
constexpr int coin = vqGameResourceData::Coin;
constexpr float middle = 548, apart = 194, shelfHeight = 372; // the two deals, from the middle

constexpr auto look =
    table(frame("", 1097, 780), label("", 42).at(middle, 570).fit(930, 60).as(Use),
          slice("ui/Board_popup02_34.34.02", 262, 262).at(middle - apart, shelfHeight).z(2),
          slice("ui/Board_popup03_34.34.02", 262, 262).at(middle + apart, shelfHeight).z(2),
          picture("ui/icn_store03.png").at(middle + 66, shelfHeight + 117).scale(0.85f).z(4).as(Bargain),
          label("msg_300", 40, {{255, 255, 255}, {154, 28, 28}, 2}).at(87, 92).fit(124, 100).in(Bargain));

float placeOf(const Deal& deal) { return deal.afterVideo ? middle + apart : middle - apart; }
std::string inOneLine(std::string text) { // its line breaks are for a balloon
    for (size_t at; (at = text.find('|')) != std::string::npos;)
        text.replace(at, 1, engine::byLanguage(" ", " ", ""));
    return text;
}

std::string times(const Deal& deal) { return "x" + std::to_string(deal.amount()); }

// The item stands in the light for a moment, or until the back key. A second tap on the price ends here, not on what
// lies below.
class Bought : public Modal {
public:
    bool init(const Deal& deal) {
        constexpr float seconds = 1.5f;
        Modal::init();
        dim(shadeOpacity);
        widgets.start(addPanel(*this, app::window() / 2), {});
        widgets.add(rays().scale(0.9f))->setOpacity(200);
        widgets.add(picture(deal.goods.largePicture));
        widgets.add(label("", 58, {{255, 255, 255}, {31, 31, 31}, 3}).at(100, -96), times(deal));
        after(seconds, [this] { leave(); });
        return true;
    }
    void clickBackbutton() override { leave(); }
};
}

void WindowBuyItem::initWindow(const Goods& goods) {
    m_goods = &goods;
    setClosesInTutorials(true);
    lay(look);
    widgets.setText(titleId, textOf(goods.title));
    widgets.setText(Use, inOneLine(textOf(goods.use)));
    layDeal({goods, false});
    layDeal({goods, true});
    layPrices();
    loadVideoIfNoneIsReady();
    addCoinBar(*this, 408, 127);
    waitForDoubleTap(*this); // a price lies over the item that was tapped
    updateEachStep();
}

void WindowBuyItem::layDeal(const Deal& deal) {
    widgets.add(picture(m_goods->largePicture).at(placeOf(deal), shelfHeight + 6).z(3));
    widgets.add(
        label("", 54, {{255, 255, 255}, {96, 85, 64}, 4}).right().at(placeOf(deal) + 120, shelfHeight - 92).z(3),
        times(deal));
}

void WindowBuyItem::layPrices() {
    m_coins = vqSave::the().getAsset(coin);
    for (const Deal deal : {Deal{*m_goods, false}, Deal{*m_goods, true}}) {
        const int number = deal.afterVideo ? Many : Few;
        widgets.remove(number);
        if (!deal.price())
            continue;
        widgets.add(pictureButton(number, deal.afterVideo ? "ui/Btn_stagestart_01.png" : "ui/Btn_stagestart_02.png")
                        .at(placeOf(deal), 128));
        const Ink ink = !deal.isAffordable() ? onTooDear : deal.afterVideo ? onOrange : onBlue;
        widgets.add(label("", 62, ink).at(deal.afterVideo ? 192 : 160, 77).fit(150).in(number),
                    std::to_string(*deal.price()));
        widgets.add(icon(coin).at(314, 77).in(number));
        if (deal.afterVideo)
            widgets.add(picture(prestage::videoSign()).at(66, 77).in(Many));
    }
}

void WindowBuyItem::update(float) {
    if (m_coins != vqSave::the().getAsset(coin)) // the shop was open
        layPrices();
}

void WindowBuyItem::clicked(int number) { buy({*m_goods, number == Many}); }

void WindowBuyItem::buy(const Deal& deal) {
    if (m_video.isRunning())
        return;
    if (!deal.isAffordable())
        vqWindowShop::make(above(*this), modalHeight, vqWindowShop::Normal);
    else if (!deal.afterVideo)
        handOver(deal);
    else
        setLocked(m_video.show(*this, {.isAroundStage = true}, [this, deal](bool earned) {
            setLocked(false);
            earned ? handOver(deal) : closeWindow();
        }));
}

void WindowBuyItem::handOver(const Deal& deal) {
    if (deal.close())
        parent()->add(build<Bought>(deal), modalHeight);
    closeWindow();
}
}
