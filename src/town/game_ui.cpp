/*
 * Puts the asset bars over the town and turns a finger's tap into an action on the map. The start
 * of a touch stores the tile below it, and the end compares its own tile with that one before a
 * bubble or a building may answer. Both ends first ask whether there is a town that listens, so a
 * town that stops listening in between drops the tap. The bars are the layer's children, which is
 * why showing, hiding and the test for covered areas simply go over the children.
 */
#include "town/game_ui.h"
#include "canvas/app.h"
#include "engine/logger.h"
#include "engine/screen_metrics.h"
#include "framework/boosts.h"
#include "framework/game.h"
#include "framework/kit/layer_game_asset.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "gamedata/town.h"
#include "maps/map_data.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "script/game_script_manager.h"
#include "town/game_map.h"
#include "town/units/map_unit.h"
#include "town/window_building_reward.h"
#include "ui/game_ui_main.h"

using namespace canvas;
using namespace framework;

namespace {
using enum vqGameResourceData::Slot;

// The x values are in design units and get the scale of the game's UI in addBar(). Since addBar()
// is static and reads this table, a bar put on another node gets the same position as here.
constexpr struct {
    int asset;
    bool opensShop;
    float x;
} bars[] = {{Heart, false, 295}, {Coin, true, 603}, {Star, true, 970}, {Energy, false, 1280}};
constexpr float barsFromTop = 100;
constexpr float shortestDrag = 60; // times the design scale

vqGameMap* townThatListens() {
    vqGameMap* town = vqGame::the().getCurrentGameMap();
    return town && !town->isIgnoreTouchEvent() ? town : nullptr;
}

void logTouch(Vec2 place, CVector2<int> tile) {
    const vqMapData& map = vqGameMap::getMapData();
    vqLogger& logger = vqLogger::the();
    logger.log(vqLogger::Debug, "mapPos = %d, %d", int(place.x), int(place.y));
    logger.log(vqLogger::Debug, "tilePos = %d, %d", tile.x, tile.y);
    logger.log(vqLogger::Debug, "zorder = %d", map.getLayerZOrderByTilePos(tile.x, tile.y));
    logger.log(vqLogger::Debug, "top layer name = %s", map.getTopLayer(tile.x, tile.y).name);
}
}

void vqGameUi::initGameUi() {
    g_isClickedAssetShop = false; // of a bar in another scene
    listen(Finger{.began = [this](const Touch& touch) { return touchBegan(touch); },
                  .moved = {},
                  .ended = [this](const Touch& touch) { touchEnded(touch); }});
    for (const auto& bar : bars)
        if (bar.asset != Energy || IS_ENERGY_CELL_ON)
            addBar(*this, bar.asset, 0);
}

Node* vqGameUi::addBar(Node& on, int asset, int z) {
    const auto* look = std::ranges::find(bars, asset, [](const auto& bar) { return bar.asset; });
    if (look == std::end(bars))
        return nullptr;
    const float scale = getGameUiScale();
    Node* bar = on.add(build<vqLayerGameAsset>(asset, look->opensShop), z);
    bar->setScale(scale);
    // Measured down from the window's upper edge: at a scale of 0.5 the Star bar stands at x 485,
    // 50 below the top.
    bar->setPosition({look->x * scale, app::window().y - barsFromTop * scale});
    return bar;
}

void vqGameUi::showBars(bool on) {
    for (const Ptr<Node>& bar : children())
        bar->setVisible(on);
}

bool vqGameUi::covers(const Rect& inWindow) const {
    // The strip runs over the full width, down to the line on which the bars are placed. It counts
    // only while at least one bar is visible; the main screen's buttons are asked in either case.
    const float height = barsFromTop * getGameUiScale();
    const Rect strip{0, app::window().y - height, app::window().x, height};
    const vqGameUiMain* buttons = vqGameUiMain::ifAny();
    return (std::ranges::any_of(children(), &Node::visible) && strip.meets(inWindow)) ||
           (buttons && buttons->covers(inWindow));
}

bool vqGameUi::touchBegan(const Touch& touch) {
    vqGameMap* town = townThatListens();
    if (!town)
        return false;
    if (town->isHidedGameUi())
        town->showGameUi(false);
    const Vec2 place = town->getMapPosByTouch(touch);
    m_startTile = vqGameMap::getMapData().getTilePosByMapPos(place);
    logTouch(place, m_startTile);
    return true;
}

// A person comes first, then a bubble, then a building.
void vqGameUi::touchEnded(const Touch& touch) {
    // Taken and reset before the first return, so the flag counts for this touch alone, even if
    // the touch turns out to be a drag.
    const bool openedShop = std::exchange(g_isClickedAssetShop, false);
    vqGameMap* town = townThatListens();
    // The limit grows with the design scale: at 0.5, a finger that ends 30 or more from its start
    // was dragging the map.
    if (!town || town->isPopupOpen() || town->isUsedTouchEvent() ||
        (touch.at - touch.start).length() >= shortestDrag * g_defaultScale.x)
        return;
    const Vec2 place = town->getMapPosByTouch(touch);
    // People are looked up where the finger lifts, without regard to the start tile. Bubbles and
    // buildings need the same tile at both ends.
    if (vqMapUnit* unit = town->getMapUnitManager()->getTouchedMapUnit(place))
        return unit->doTouchAction();
    if (openedShop || vqGameMap::getMapData().getTilePosByMapPos(place) != m_startTile)
        return;
    if (vqWindowBuildingReward* bubble = town->getWindowBuildingRewardByMapPos(place)) {
        vqGame::the().playSound("sound/UI_General_Tab", "mp3");
        return bubble->clickWindow();
    }
    tapBuilding(*town, m_startTile);
}

void vqGameUi::tapBuilding(vqGameMap& town, CVector2<int> tile) {
    vqMapData& map = vqGameMap::getMapDataRef();
    const vqGameDataDecoManager& decos = vqGameDataDecoManager::the();
    const std::string& layer = map.getTopLayer(tile.x, tile.y).name;
    const std::string building = decos.getBuildingSetIdByLayerName(layer);
    const vqGameDataDeco* row = decos.getGameDecoDataByLayerName(layer);
    if (building.empty() || !row || !row->selectable)
        return;

    // Read once, before the script is called, so a script that opens the building doesn't change
    // which branch this tap takes below.
    const bool opened = player().isOpenedBuilding(building);
    if (opened && !row->mapLayerId.empty())
        map.showSelectEffectByMapLayerId(row->mapLayerId);
    g_clickedBuildingSetId = building;
    vqGameScriptManager::the().call("on_building_clicked", {building, tile.x, tile.y});
    // An opened building hands the tap on to its reward bubble, if there is one. For a closed one
    // the message comes only when its row names no object set; otherwise the script call was the
    // whole answer.
    if (opened) {
        if (auto* bubble = town.getWindowBuildingReward(player().getBuildingRewardData(row->mapLayerId).buildingId))
            bubble->clickWindow();
    } else if (row->objectSetId.empty()) {
        framework::tell(*this, textOf("msg_166"));
    }
}
