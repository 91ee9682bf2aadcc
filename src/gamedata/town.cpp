#include "gamedata/town.h"
#include "gamedata/names.h"
#include "gamedata/rewards.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace {
using gamedata::into, gamedata::Column, gamedata::amountInto;

using Deco = vqGameDataDeco;
void layerTypes(Deco& deco, std::string_view cell) { deco.mapLayerType |= getMapLayerTypeByTypeStringList(cell); }
constexpr Column<Deco> decoColumns[] = {
    {"desc_id", into<&Deco::descId>},
    {"deco_id", into<&Deco::decoId>},
    {"map_layer_id", into<&Deco::mapLayerId>},
    {"building_set_id", into<&Deco::buildingSetId>},
    {"object_set_id", into<&Deco::objectSetId>},
    {"object_icon_name", into<&Deco::objectIconName>},
    {"select_effect_layer", into<&Deco::selectEffectLayer>},
    {"selectable", into<&Deco::selectable>},
    {"opened_episode", into<&Deco::openedEpisode>},
    {"not_open_window", gamedata::setByOne<&Deco::notOpenWindow>},
    {"map_layer_type_1", layerTypes},
    {"map_layer_type_2", layerTypes},
    {"deco_type",
     [](Deco& deco, std::string_view cell) {
         deco.decoType = cell == "decoration" ? Deco::Decoration : cell == "property" ? Deco::Property : Deco::Unknown;
     }},
    {"map_sprite_id", into<&Deco::mapSpriteId>},
    {"icon_sprite_id", into<&Deco::iconSpriteId>},
    {"pos_x", [](Deco& deco, std::string_view cell) { gamedata::readCell(cell, deco.tile.x); }},
    {"pos_y", [](Deco& deco, std::string_view cell) { gamedata::readCell(cell, deco.tile.y); }},
    {"set_id", into<&Deco::setId>},
    {"level", into<&Deco::level>},
    {"variation", into<&Deco::variation>},
    {"tag", into<&Deco::tag>},
    {"default_invisible", into<&Deco::defaultInvisible>},
    {"install_time", into<&Deco::installTime>},
    {"change_time", into<&Deco::changeTime>},
    {"unlock_coin", amountInto<&Deco::unlockCoin, vqGameResourceData::Coin>},
    {"change_coin", amountInto<&Deco::changeCoin, vqGameResourceData::Coin>},
};

using Building = vqGameDataBuildReward;
constexpr Column<Building> buildingColumns[] = {
    {"building_layer_id", into<&Building::buildingLayerId>},
    {"reward_type", [](Building& row, std::string_view cell) { row.rewardType = getRewadTypeByString(cell); }},
    {"value1", into<&Building::value1>},
    {"value2", into<&Building::value2>},
    {"waiting_time", into<&Building::waitingTime>},
    {"reward_icon", into<&Building::rewardIcon>},
    {"tile_x", [](Building& row, std::string_view cell) { gamedata::readCell(cell, row.tile.x); }},
    {"tile_y", [](Building& row, std::string_view cell) { gamedata::readCell(cell, row.tile.y); }},
};
}

std::string Deco::getLayerName() const {
    if (level == -1 && variation == -1)
        return decoId;
    return decoId + "_" + std::to_string(level) + "_" + std::to_string(variation) + (tag.empty() ? "" : "_" + tag);
}

vqGameDataDecoManager::vqGameDataDecoManager()
    : Table("deco", decoColumns) {}

void vqGameDataDecoManager::init() {
    m_sets.clear();
    m_buildings.clear();
    m_buildingOfLayer.clear();
    m_rowOfLayer.clear();
    Table::init();
}

void vqGameDataDecoManager::rowRead(Deco& deco, int) {
    auto layer = deco.getLayerName();
    m_sets.insert(deco.setId);
    if (!deco.buildingSetId.empty()) {
        m_buildings.insert(deco.buildingSetId);
        m_buildingOfLayer.try_emplace(layer, deco.buildingSetId);
    }
    m_rowOfLayer.try_emplace(layer, deco.index);
}

vqGameDataDecoManager::Rows vqGameDataDecoManager::getGameDataDeco(int setId, int level, int variation) const {
    return all([=](auto& deco) {
        return deco.setId == setId && deco.level == level && (deco.variation < 0 || deco.variation == variation);
    });
}

vqGameDataDecoManager::Rows vqGameDataDecoManager::getGameDataDeco(int setId) const {
    return all([=](auto& deco) { return deco.setId == setId; });
}

vqGameDataDecoManager::Rows vqGameDataDecoManager::getGameDecoDataListByBuildingSetId(std::string_view id) const {
    return all([=](auto& deco) { return deco.buildingSetId == id; });
}

vqGameDataDecoManager::Rows vqGameDataDecoManager::getGameDecoDataListByMapLayerId(std::string_view id) const {
    return all([=](auto& deco) { return deco.mapLayerId == id; });
}

const Deco* vqGameDataDecoManager::getGameDecoDataByDecoSetId(int setId) const {
    return first([=](auto& deco) { return deco.setId == setId; });
}

const Deco* vqGameDataDecoManager::getGameDecoDataByBuildingSetId(std::string_view id) const {
    return first([=](auto& deco) { return deco.buildingSetId == id; });
}

const Deco* vqGameDataDecoManager::getGameDecoDataByLayerName(std::string_view layerName) const {
    auto found = m_rowOfLayer.find(layerName);
    return found == m_rowOfLayer.end() ? nullptr : getCommonGameDataByIndex(found->second);
}

const Deco* vqGameDataDecoManager::getGameDecoDataOpenEpisode(int story) const {
    return story == -1 ? nullptr : first([=](auto& deco) { return deco.openedEpisode == story; });
}

int vqGameDataDecoManager::getGameDataDecoType(int setId) const {
    auto deco = getGameDecoDataByDecoSetId(setId);
    return deco ? deco->decoType : Deco::Unknown;
}

std::string vqGameDataDecoManager::getMapLayerId(int setId) const {
    auto deco = getGameDecoDataByDecoSetId(setId);
    return deco ? deco->mapLayerId : "";
}

int vqGameDataDecoManager::getMapLayerType(int setId) const {
    auto deco = getGameDecoDataByDecoSetId(setId);
    return deco ? deco->mapLayerType : 0;
}

int vqGameDataDecoManager::getDecoSetIdByTilePos(CVector2<int> tile) const {
    auto deco = tile == CVector2<int>{} ? nullptr : first([=](auto& deco) { return deco.tile == tile; });
    return deco ? deco->setId : -1;
}

std::string vqGameDataDecoManager::getBuildingSetIdByLayerName(std::string_view layerName) const {
    auto found = m_buildingOfLayer.find(layerName);
    return found == m_buildingOfLayer.end() ? "" : found->second;
}

int vqGameDataDecoManager::getOpenedBuildingCount() const {
    auto& progress = player();
    return int(std::count_if(m_buildings.begin(), m_buildings.end(), [&](auto& id) {
        auto deco = getGameDecoDataByBuildingSetId(id);
        return deco && deco->openedEpisode > 0 && progress.isClearedStory(deco->openedEpisode);
    }));
}

vqGameDataBuildRewardManager::vqGameDataBuildRewardManager()
    : Table("building_reward", buildingColumns) {}

void vqGameDataBuildRewardManager::rowRead(Building& row, int) {
    row.asset = getAssetByAssetId(row.value1, row.value2, row.slot);
}

const Building* vqGameDataBuildRewardManager::getGameDataBuildingReward(std::string_view layerId) const {
    return first([=](auto& row) { return row.buildingLayerId == layerId; });
}

int getMapLayerTypeByTypeStringList(std::string_view list) {
    constexpr std::string_view names[] = {"Ground", "Office", "Wall",  "Corridor", "Confroom", "Funi",
                                          "Desk",   "Chair",  "Stair", "Lounge",   "Workspace"};
    return gamedata::bitsOf(list, names);
}
