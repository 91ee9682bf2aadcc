#include "puzzle/start/buy_popup.h"
#include "platform/video.h"
#include "shop/looks.h"

using namespace canvas;
using namespace framework;

namespace prestage {
namespace {
enum { Badge = 1 };
constexpr auto look =
    table(ribbonBoard(CloseBuying), slice("ui/Board_popup02_34.34.02", 262, 262).at(-175, 0).z(2),
          slice("ui/Board_popup03_34.34.02", 262, 262).at(175, 0).z(2),
          picture("ui/icn_store03.png").at(53, 137).scale(0.8f).z(4).as(Badge),
          label("msg_300", 38, {{255, 255, 255}, {154, 28, 28}, 1}).at(87, 92).fit(124, 100).in(Badge));

std::string times(const Deal& deal) { return "x" + std::to_string(deal.amount()); }
Ptr<Node> blackShade(uint8_t opacity) { return build<ColorLayer>(Rgb{0, 0, 0}, opacity); }
}

bool BuyPopup::init(const Item& item, Clicked clicked) {
    Sheet::init(std::move(clicked));
    m_item = &item;
    cover(blackShade(120));
    widgets.lay(look);
    widgets.lay(table(label(item.title, 64, onTitle).at(0, 308).fit(700).z(3),
                      picture(item.largePicture).at(-175, 4).z(3), picture(item.largePicture).at(175, 4).z(3)));
    widgets.add(label("", 54, {{255, 255, 255}, {96, 85, 64}, 3}).at(-102, -90).z(3), times({item, false}));
    widgets.add(label("", 54, onTitle).at(244, -90).z(3), times({item, true}));
    redrawBuyBtn();
    return true;
}

void BuyPopup::redrawBuyBtn() {
    for (const Deal deal : {Deal{*m_item, true}, Deal{*m_item, false}}) {
        const bool video = deal.afterVideo;
        const int button = m_item->button(video ? FirstVideoOffer : FirstCoinOffer);
        widgets.remove(button);
        if (!deal.price())
            continue;
        const Ink ink = !deal.isAffordable() ? Ink{{255, 0, 0}, {255, 255, 255}, 3} : video ? onOrange : onBlue;
        widgets.add(pictureButton(button, video ? "ui/Btn_stagestart_01.png" : "ui/Btn_stagestart_02.png")
                        .at(video ? 194 : -194, -270));
        if (video)
            widgets.add(picture("ui/Icn_stagestart.png").at(68, 76).in(button));
        widgets.add(label("", 62, ink).at(video ? 194 : 160, 76).fit(160).in(button), std::to_string(*deal.price()));
        widgets.add(icon(vqGameResourceData::Coin).at(video ? 320 : 310, 76).in(button));
    }
    platform::loadVideoIfNoneIsReady();
}

bool BoughtShow::init(const Deal& deal) {
    constexpr float seconds = 1.5f;
    Sheet::init();
    cover(blackShade(shop::shade));
    widgets.add(shop::rays().scale(0.9f))->setOpacity(200);
    widgets.add(picture(deal.item.largePicture).z(2));
    widgets.add(label("", 58, {{255, 255, 255}, {31, 31, 31}, 3}).at(90, -100).z(3), times(deal));
    after(seconds, [this] { leave(); });
    return true;
}
}
