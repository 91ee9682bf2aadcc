// What the panels beside the shop's cards are made of.
#pragma once
#include "framework/kit/looks.h"

namespace shop {

enum PanelPart { PanelTitle = 50, PanelInside, PanelBalloon, PanelSpeech, ToWholeShop = 100 };

constexpr auto panel(float width, float height, framework::Widget inside, const char* title, float titleSize,
                     float titleRoom) {
    using namespace framework;
    return table(slice("ui/Board_collection_128.04", width, height).anchor(0, 0).z(0),
                 inside.anchor(0.5f, 0).as(PanelInside),
                 slice("ui/Btn_N_D", titleRoom + 40, 90).at(width / 2, height - 66),
                 label(title, titleSize, {{255, 254, 202}, onTitle.stroke, 3})
                     .at(width / 2, height - 63)
                     .fit(titleRoom)
                     .z(4)
                     .as(PanelTitle));
}

constexpr framework::Widget panelInside(float width, float x, float y) {
    return framework::slice("ui/Board_collection_56.2", width, 741).at(x, y);
}

constexpr auto speech(framework::Widget balloon) {
    using namespace framework;
    return table(
        balloon.anchor(0, 0).z(3).in(PanelInside).as(PanelBalloon),
        label("", 40, {{81, 42, 42}}).left().at(77, 184).wrap(550).fit(0, 200).in(PanelBalloon).as(PanelSpeech));
}

constexpr auto wholeShopButton(float x) {
    return framework::largeButton(ToWholeShop, framework::Tint::Orange, "button_normal_41", x, 91, 0.8f);
}
}
