#include "town/game_map.h"
#include "canvas/app.h"
#include "engine/bgm.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/scenes/state_game.h"
#include "maps/map_data.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;

vqGameMap::vqGameMap() { vqGame::the().setCurrentGameMap(this); }

vqGameMap::~vqGameMap() {
    if (vqGame* game = vqGame::ifAny(); game && game->getCurrentGameMap() == this)
        game->setCurrentGameMap(nullptr);
}

void vqGameMap::initGameMap() {
    vqMapData& map = vqSave::the().getMapDataRef();
    const vqGameProgressData& progress = player();
    auto ground = build<Node>();
    ground->setSize({float(map.pixelSize().x), float(map.pixelSize().y)});
    initMap(std::move(ground), -1);
    map.createTmxMap(*this, [&](const std::string& building) { return progress.isOpenedBuilding(building); });
    const float scale = getGameUiScale();
    setScaleLimits(0.8f * scale, 1.26f * scale);
    centerDefault();
    setReceiveEvent();
    vqBGM::the().play("sound/BGM_GoingToWork.mp3", true, 1.2f);
    m_progress.init();
    m_progress.initGameScript();
    g_useMainLoading = true;
}

void vqGameMap::update(float dt) {
    vqWindowMap::update(dt);
    m_progress.update(dt);
}

void vqGameMap::updateScreenMaxMoveRect() {
    const vqMapData& map = vqSave::the().getMapDataRef();
    const auto at = [&, scale = scale().x](int column, int row) { return map.getMapPosByTilePos(column, row) * scale; };
    const Vec2 window = app::window();
    setMoveRect({window.x - at(160, 32).x, window.y - at(62, 32).y}, {-at(71, 108).x, -at(161, 143).y});
}

void vqGameMap::centerDefault() {
    const bool moved = player().isClearedStory(10005); // the company has its new office
    applyScale(getMaxScale());
    centerMap(vqSave::the().getMapDataRef().getMapPosByTilePos(moved ? 79 : 105, moved ? 68 : 64));
}
