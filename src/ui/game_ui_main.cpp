#include "ui/game_ui_main.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "framework/kit/layer_game_asset.h"
#include "gamedata/assets.h"

using namespace canvas;
using enum vqGameResourceData::Slot;

void vqGameUiMain::initGameUiMain() {
    const float scale = getGameUiScale();
    float x = 60 * scale; // the heart stands out at the left
    for (const int asset : {Heart, Star, Coin}) {
        auto* bar = add(build<vqLayerGameAsset>(asset, asset != Heart));
        bar->setScale(scale);
        bar->setPosition({x, app::window().y - 110 * scale});
        x += (bar->size().x + 40) * scale;
    }
}
