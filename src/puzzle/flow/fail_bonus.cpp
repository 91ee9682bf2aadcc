#include "puzzle/flow/fail_bonus.h"
#include "canvas/app.h"
#include "canvas/picture.h"
#include "engine/menu_item.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "framework/kit/asset_icon.h"
#include "framework/kit/buttons.h"
#include "net/requests.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;

namespace puzzle {
namespace {
void putFigure(Node& on, const std::string& file, const char* state, bool repeats, float scale, Vec2 place, int z) {
    Ptr<vqSpineSprite> figure = build<vqSpineSprite>(file + ".json", file + ".atlas", scale);
    if (!figure)
        return;
    constexpr int wearer = 15; // whose clothes it has on
    if (const std::string skin = player().getCharacterSkin(wearer); figure->hasSkin(skin))
        figure->setSkin(skin);
    figure->setSpriteState(state, repeats);
    figure->setPosition(place);
    on.add(std::move(figure), z);
}
}

void giveFailBonus(Node& on, int moveLimit, Task leave) {
    const int coins = moveLimit * 4 / 5;
    vqGameResourceData bonus;
    bonus.setValue(vqGameResourceData::Coin, coins);
    vqSave::the().addAsset(bonus);
    netSendAddAsset(bonus, false, nullptr, "stage_fail_bonus");
    vqSave::the().saveGame(false);

    const float scale = getGameUiScale();
    const Vec2 middle = app::window() * 0.5f;
    on.add(build<ColorLayer>(Rgb{0, 0, 0}, uint8_t(200)), 105);
    putFigure(on, "spine_fx/Fire", "Fire", true, 0.9f * scale, middle - Vec2{700, 320} * scale, 110);
    putFigure(on, "spine_data/Chr_006", "FireOn_Front", false, 0.8f * scale, middle - Vec2{700, 570} * scale, 120);
    Node* balloon = on.add(Picture::load("ui/Thinking_Box_S01.png"), 499);
    balloon->setPosition(middle + Vec2{-360, 90} * scale);
    balloon->setScale(0.6f * scale);
    Node* coin = balloon->add(makeAssetSprite(vqGameResourceData::Coin));
    coin->setPosition({150, 234});
    coin->setScale(1.5f);
    balloon->add(framework::makeLabel(std::to_string(coins), 70, {{254, 233, 201}, {115, 62, 12}, 2}))
        ->setPosition({285, 234});
    Menu* menu = on.add(build<Menu>(), 500);
    auto* button = makeMenu(menu, makeCommonPopupButton(framework::button::BlueToTown), 114, {middle.x, 140 * scale},
                            [leave = std::move(leave)](Button&) { leave(); });
    button->setAnchor({0.5f, 0.5f});
    button->setScale(scale);
}
}
