#include "framework/scenes/state_stage.h"
#include "canvas/app.h"
#include "canvas/rehearsal.h"
#include "engine/logger.h"
#include "framework/game.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/scenes/state_game.h"
#include "maps/game_map_stage.h"

using namespace canvas;

bool vqStateStartStage::init() {
    State::init();
    vqGame::the().initShowDebugInfo(this, framework::debugHeight);
    return true;
}

bool vqStateStage::init() {
    State::init();
    vqPopupWindowManager::the().clearAllPopup();
    add(build<vqLayerStage>())->initStage();
    vqGame::the().initShowDebugInfo(this, framework::debugHeight);
    return true;
}

void vqLayerStage::initStage() {
    vqGame& game = vqGame::the();
    Ptr<vqGameMapStage> made = game.createGameMapStage();
    if (!made) {
        vqLogger::the().log(vqLogger::Error, "stage %d is of a kind that can't be played", game.getCurrentStageIndex());
        after(0, [] { vqActionChangeToMainMap::initAction(); });
        return;
    }
    vqGameMapStage* map = add(std::move(made), 1);
    game.initStageProgress();
    map->initGameMapStage();
    after(2 * stepSeconds, [this] { rehearse(*this); }); // a board begins above the window
}
