#include "puzzle/goods/stall.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "framework/kit/reward_video.h"
#include "puzzle/view/panel.h"
#include "shop/looks.h"

using namespace canvas;
using namespace framework;

namespace puzzle {
namespace {
enum { Bargain = 1 };
constexpr float apart = 194; // the two deals, from the middle

constexpr auto shelves =
    table(slice("ui/Board_popup02_34.34.02", 262, 262).at(-apart, 0).z(2),
          slice("ui/Board_popup03_34.34.02", 262, 262).at(apart, 0).z(2),
          picture("ui/icn_store03.png").at(66, 127).scale(0.85f).z(4).as(Bargain),
          label("msg_300", 40, {{255, 255, 255}, {154, 28, 28}, 2}).at(87, 92).fit(124, 100).in(Bargain));

std::string times(const Deal& deal) { return "x" + std::to_string(deal.amount()); }
}

void layGoods(Widgets& widgets, const Goods& goods) {
    widgets.lay(shelves);
    widgets.add(label(goods.title, 62, onTitle).at(0, 308).fit(700).z(3));
    for (const Deal deal : {Deal{goods, false}, Deal{goods, true}}) {
        const float x = deal.afterVideo ? apart : -apart;
        widgets.add(picture(goods.largePicture).at(x, 6).z(3));
        widgets.add(label("", 54, {{255, 255, 255}, {96, 85, 64}, 4}).right().at(x + 120, -92).z(3), times(deal));
    }
}

void layPriceButton(Widgets& widgets, const Deal& deal, int number) {
    widgets.remove(number);
    if (!deal.price())
        return;
    const bool video = deal.afterVideo;
    widgets.add(pictureButton(number, video ? "ui/Btn_stagestart_01.png" : "ui/Btn_stagestart_02.png")
                    .at(video ? apart : -apart, -258));
    const Ink ink = !deal.isAffordable() ? onTooDear : video ? onOrange : onBlue;
    widgets.add(label("", 62, ink).at(video ? 192 : 160, 77).fit(150).in(number), std::to_string(*deal.price()));
    widgets.add(icon(vqGameResourceData::Coin).at(314, 77).in(number));
    if (!video)
        return;
    widgets.add(picture("ui/Icn_stagestart.png").at(66, 77).in(number));
    framework::loadVideoIfNoneIsReady();
}

void drawBuyItemEffect(Node& screen, const Deal& deal, int z) {
    constexpr float seconds = 1.5f;
    Node* shade = screen.add(build<ColorLayer>(Rgb{0, 0, 0}, shop::shade), z);
    shade->start(inOrder({wait(seconds), leaveParent()}));
    Widgets widgets;
    widgets.start(addPanel(*shade, app::window() / 2), {});
    widgets.add(shop::rays().scale(0.9f))->setOpacity(200);
    widgets.add(picture(deal.goods.largePicture));
    widgets.add(label("", 58, {{255, 255, 255}, {31, 31, 31}, 3}).at(100, -96), times(deal));
}
}
