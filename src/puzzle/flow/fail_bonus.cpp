#include "puzzle/flow/fail_bonus.h"
#include "canvas/app.h"
#include "net/trade.h"
#include "puzzle/view/heights.h"
#include "puzzle/view/panel.h"

using namespace canvas;
using namespace framework;

namespace puzzle {
namespace {
enum { Finn, Balloon, Coins, ToTown = 114 };

constexpr auto comfort = table(fire("spine_fx/Fire", "Fire").at(-700, -320).scale(0.9f),
                               actor(cast::finn, "FireOn_Front").at(-700, -570).scale(0.8f).z(2).as(Finn),
                               coinBalloon(Balloon, Coins, -360, 90));
}

void giveFailBonus(Node& on, int moveLimit, Task leave) {
    const int coins = moveLimit * 4 / 5;
    net::trade({.goods = net::amountOf(vqGameResourceData::Coin, coins), .reason = "stage_fail_bonus"});

    on.add(build<ColorLayer>(Rgb{0, 0, 0}, uint8_t(200)), height::Shade);
    Widgets middle, floor;
    middle.start(addPanel(on, app::window() / 2, height::Notices), {});
    middle.lay(comfort);
    middle.setText(Coins, std::to_string(coins));
    playOnce(middle.node(Finn));
    floor.start(addPanel(on, {app::window().x / 2, 0}, height::Notices), [leave = std::move(leave)](int) { leave(); });
    floor.add(popupButton(ToTown, button::BlueToTown).size(307, 128).at(0, 140));
}
}
