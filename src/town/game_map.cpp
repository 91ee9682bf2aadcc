#include "town/game_map.h"
#include "engine/bgm.h"
#include "framework/game.h"
#include "framework/state_game.h"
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
    const vqGameProgressData& progress = vqSave::the().getGameProgressData();
    auto ground = build<Node>();
    ground->setSize({float(map.pixelSize().x), float(map.pixelSize().y)});
    initMap(std::move(ground), -1);
    map.createTmxMap(*this, [&](const std::string& building) { return progress.isOpenedBuilding(building); });
    applyScale(0.7f * getMaxScale());
    centerMap(map.getMapPosByTilePos(105, 64)); // the square before the office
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
