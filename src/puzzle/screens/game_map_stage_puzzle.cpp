#include "puzzle/screens/game_map_stage_puzzle.h"
#include "canvas/app.h"
#include "framework/kit/heights.h"

using namespace canvas;

void vqGameMapStagePuzzle::initGameMapStage() {
    constexpr Vec2 design{1920, 1080};
    auto content = build<Node>();
    content->setSize(design);
    initMap(std::move(content), 10001);
    const float fit = std::max(app::window().x / design.x, app::window().y / design.y);
    setScaleLimits(fit, fit);
    applyScale(fit);
    parent()->add(build<vqGameUiStagePuzzle>(), framework::stageControlsHeight)->initGameUiStage();
}
