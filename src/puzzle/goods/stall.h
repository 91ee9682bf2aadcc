// How the two deals of an item look. Places count from the middle of the board that they lie on.
#pragma once
#include "framework/kit/widgets.h"
#include "puzzle/goods/deal.h"

namespace puzzle {
constexpr auto ribbonWithClose(int closeNumber) { // for a board of 1097 x 780
    using namespace framework;
    return table(picture("ui/Title_N_B.png").at(0, 296).z(2),
                 pictureButton(closeNumber, "ui/Btn_N_Close02.png").at(444, 324));
}

void layGoods(framework::Widgets& widgets, const Goods& goods);
// In place of the one that it had. A price that the player can't pay is red; a deal without one has no button.
void layPriceButton(framework::Widgets& widgets, const Deal& deal, int number);

void drawBuyItemEffect(canvas::Node& screen, const Deal& deal, int z); // it stands in the light for a moment
}
