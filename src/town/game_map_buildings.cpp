// What the player's progress changes on the town's map.
#include "engine/sprite_manager.h"
#include "gamedata/town.h"
#include "maps/map_data.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "town/game_map.h"
#include "town/window_building_reward.h"

using namespace canvas;

namespace {
constexpr int coinBubbleHeight = 999900000; // above all of the map, below what people say

// The new tiles stand in the light, or the dark, of the old ones.
void rebuild(vqMapData& map, vqMapLayer& layer, const std::string& from) {
    Node* parent = layer.getGameLayer();
    if (!parent || !map.updateLayer(layer, from))
        return;
    layer.removeMapTile(true);
    map.createLayer(layer, *parent);
    map.updateZOrderLayer(layer);
    layer.setOpen(layer.isOpen());
}
}

void vqGameMap::updateCloudLayer(bool allOpen) {
    getMapDataRef().updateCloudLayer(
        [=](const std::string& building) { return allOpen || player().isOpenedBuilding(building); });
}

void vqGameMap::updateDecoLayer() {
    for (const int decoSet : player().getDecoSetIdListHasLevel())
        updateDecoLayer(decoSet, player().getDecoData(decoSet), false, true);
}

void vqGameMap::updateDecoLayer(int decoSet, const vqDecoData& deco, bool keepLayer, bool noEffect) {
    vqMapData& map = getMapDataRef();
    for (const vqGameDataDeco* row :
         vqGameDataDecoManager::the().getGameDataDeco(decoSet, deco.level, deco.variation)) {
        vqMapLayer& layer = map.getLayer(decoSet, row->tag);
        if (!keepLayer)
            rebuild(map, layer, row->getLayerName());
        if (!noEffect)
            layer.showSelectEffectToLayerTiles();
    }
}

void vqGameMap::loadGameProgressDataDeco() {
    for (const int64_t owned :
         player().getGameProgressDataInventoryUniqueListByDataType(vqGameProgressDataCommon::Deco))
        addGameProgressDataDeco(owned);
}

void vqGameMap::addGameProgressDataDeco(int64_t uniqueIndex) {
    const auto* owned = dynamic_cast<const vqGameProgressDataDeco*>(player().getGameProgressData(uniqueIndex));
    if (!owned)
        return;
    const std::vector<const vqGameDataDeco*> rows = owned->getGameDataDeco();
    if (rows.empty() || rows.front()->decoType != vqGameDataDeco::Property)
        return;
    const Tile tile = rows.front()->tile;
    if (Ptr<vqVwSprite> sprite = vqSpriteManager::the().makeVwsprite(rows.front()->mapSpriteId)) {
        sprite->setAnchor({0.5f, 0.5f});
        sprite->setScale(0.5f);
        sprite->setPosition(standingPlace(tile));
        add(std::move(sprite), getMapData().getLayerZOrderByTilePos(tile.x, tile.y));
    }
}

// --- the bubbles of buildings that pay ---

void vqGameMap::addBuildingRewardWindow() {
    for (const auto& [building, bubble] : std::exchange(m_bubbles, {}))
        if (bubble)
            bubble->leave();
    const vqGameDataBuildRewardManager& rewards = vqGameDataBuildRewardManager::the();
    for (int order = 0; order < rewards.getCommonGameDataSize(); ++order) {
        const vqGameDataBuildReward& row = *rewards.getCommonGameDataByOrder(order);
        auto* bubble = add(build<vqWindowBuildingReward>(), coinBubbleHeight);
        bubble->initWindow(row.index);
        bubble->setPosition(getMapData().getMapPosByTilePos(row.tile.x, row.tile.y));
        m_bubbles.emplace(row.index, bubble);
    }
}

vqWindowBuildingReward* vqGameMap::getWindowBuildingReward(int building) const {
    const auto found = m_bubbles.lower_bound(building);
    return found == m_bubbles.end() || found->first != building ? nullptr : found->second.get();
}

bool vqGameMap::hasCoinsIn(const Rect& inWindow) const {
    return std::ranges::any_of(m_bubbles,
                               [&](const auto& entry) { return entry.second && entry.second->covers(inWindow); });
}

vqWindowBuildingReward* vqGameMap::getWindowBuildingRewardByMapPos(Place place) const {
    for (const auto& [building, bubble] : m_bubbles)
        if (bubble && bubble->isClicked(place))
            return bubble.get();
    return nullptr;
}
