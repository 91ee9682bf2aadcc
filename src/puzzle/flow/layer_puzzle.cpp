#include "puzzle/flow/layer_puzzle.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "framework/buttons.h"
#include "framework/game.h"
#include "framework/node_helpers.h"
#include "gamedata/stages.h"
#include "puzzle/flow/stage_progress_puzzle.h"

using namespace canvas;

void vqLayerPuzzle::initPuzzle() {
    const float scale = getGameUiScale();
    add(build<ColorLayer>(Rgb{255, 236, 206}, uint8_t(255)));
    Node* title = add(framework::makeLabel(vqGame::the().getCurrentStageData().getStageName(), 90, framework::onTitle));
    title->setPosition(app::window() * Vec2{0.5f, 0.7f});
    title->setScale(scale);
    Menu* menu = add(build<Menu>());
    menu->setScale(scale);
    addTextButton(menu, 0, "clear", app::window() * 0.5f + Vec2{-250, 0},
                  [](Button&) { vqGame::the().getCurrentStageProgress()->stageClear(); });
    addTextButton(menu, 1, "fail", app::window() * 0.5f + Vec2{250, 0},
                  [](Button&) { vqGame::the().getCurrentStageProgress()->stageFail(); });
}
