#include "ui/game_ui_main.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "framework/layer_game_asset.h"

using namespace canvas;

void vqGameUiMain::initGameUiMain() {
    const float scale = getGameUiScale();
    float x = 60 * scale; // the heart stands out at the left
    for (const int asset : {0, 1, 2}) {
        auto* bar = add(build<vqLayerGameAsset>(asset, asset != 0));
        bar->setScale(scale);
        bar->setPosition({x, app::window().y - 110 * scale});
        x += (bar->size().x + 40) * scale;
    }
}
