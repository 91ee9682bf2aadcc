#include "puzzle/flow/stage_layer.h"
#include "canvas/app.h"
#include "canvas/picture.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "framework/game.h"
#include "framework/node_helpers.h"
#include "framework/state_game.h"
#include "gamedata/stages.h"
#include "puzzle/board/stage.h"
#include "puzzle/flow/stage_progress_puzzle.h"
#include "puzzle/view/layer_puzzle.h"

using namespace canvas;

namespace puzzle {
namespace {
Stage stageOf(const vqGameDataStagePuzzle& row) {
    Stage stage;
    stage.index = row.index;
    stage.colours = int(row.blocks.size());
    stage.progress.required = {
        0,           row.reqBlock, row.reqGarbage, row.reqBriefcase, row.reqOffWork, row.reqApproval, row.reqBuriedChar,
        row.reqTurf, row.reqCat,   row.reqCoffee};
    stage.progress.moveLimit = row.moveLimit;
    stage.progress.offWorkToFeed = row.regenOffwork;
    stage.progress.garbageToFeed = row.regenGarbage;
    stage.progress.start();
    return stage;
}
}

void addStageLayer(Node& stage) {
    const vqGame& game = vqGame::the();
    const vqGameDataStagePuzzle* row = game.getCurrentStageDataPuzzle();
    auto layer =
        row ? build<vqLayerPuzzle>(stageOf(*row), row->stageFile, uint64_t(vqLib::nextRandom(1, 1 << 30))) : nullptr;
    if (!layer) {
        vqLogger::the().log(vqLogger::Error, "stage %d has no board", game.getCurrentStageIndex());
        stage.after(0, [] { vqActionChangeToMainMap::initAction(); });
        return;
    }
    Node* shown = stage.add(std::move(layer), 10);
    Node* backdrop = shown->add(Picture::load("ui/P_MainFrameT.png"), -1);
    backdrop->setPosition(app::window() * 0.5f);
    backdrop->setScale(1.3f * std::max(app::window().x / backdrop->size().x, app::window().y / backdrop->size().y));
    Menu* menu = shown->add(build<Menu>(), 100);
    const float x = app::window().x * 0.02f, y = app::window().y * 0.28f;
    addTextButton(menu, 0, "clear", {x, y}, [](Button&) { vqGame::the().getCurrentStageProgress()->stageClear(); });
    addTextButton(menu, 1, "fail", {x, y / 2}, [](Button&) { vqGame::the().getCurrentStageProgress()->stageFail(); });
}
}
