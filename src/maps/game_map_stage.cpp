/*
 * Ties a stage's map to the game while it lives and fits the design's width to the window.
 */
#include "maps/game_map_stage.h"
#include "battle/object/app_object_manager.h"
#include "canvas/app.h"
#include "framework/game.h"

using canvas::Vec2;

namespace {
constexpr Vec2 GAME_MAP_SCREEN_SIZE{960, 640};
}

vqGameMapStage::vqGameMapStage()
    : m_objects(std::make_unique<vqAppObjectManager>()) {
    vqGame::the().setCurrentGameMapStage(this);
}

vqGameMapStage::~vqGameMapStage() { // the next scene is built while this one lives
    // A newer stage may have registered itself already, and its entry must stay.
    if (vqGame* game = vqGame::ifAny(); game && game->getCurrentGameMapStage() == this)
        game->setCurrentGameMapStage(nullptr);
}

void vqGameMapStage::initGameMapStage() {
    auto content = canvas::build<Node>();
    content->setSize(GAME_MAP_SCREEN_SIZE);
    initMap(std::move(content), 10001);
    const float fit = canvas::app::window().x / GAME_MAP_SCREEN_SIZE.x;
    setScaleLimits(fit, fit);
    applyScale(fit);
}

// Needs the scale set: a 1920 by 1200 window at scale 2 gives 960 by 600.
Vec2 vqGameMapStage::getScreenSize() const {
    return {GAME_MAP_SCREEN_SIZE.x, std::trunc(canvas::app::window().y / scale().x)};
}
