// What the sheet of decorations says about the layers of the town, and what hangs on it.
#include "engine/logger.h"
#include "engine/measuring.h"
#include "gamedata/town.h"
#include "maps/map_data.h"

using namespace canvas;

// The sheet can only hide a layer here, once the tiles are placed; a layer without a row keeps the
// visibility it has. When there is no sheet at all, this step is left out.
void vqMapData::createLayers(std::span<vqMapLayer> layers, Node& parent) {
    placeTiles(layers, parent);
    const vqGameDataDecoManager* decos = vqGameDataDecoManager::ifAny();
    for (vqMapLayer& layer : layers)
        if (const vqGameDataDeco* deco = decos ? decos->getGameDecoDataByLayerName(layer.name) : nullptr)
            if (deco->defaultInvisible)
                layer.setVisible(false);
}

// isOpened is asked before this returns and isn't kept, so it may refer to things that live only
// as long as the call.
void vqMapData::createTmxMap(Node& parent, const std::function<bool(const std::string&)>& isOpened) {
    const auto note = [](std::string_view line) {
        if (vqLogger* logger = vqLogger::ifAny())
            logger->log(vqLogger::Debug, line);
    };
    checkElapsed("createMap");
    note("createMap mapLayer ss");
    createLayers(m_layers, parent);
    note("createMap objectLayer"); // which show nothing
    updateCloudLayer(isOpened);
    note("createMap mapLayer ee");
    checkElapsed("createMap");
}

// The first match in the map's order wins. Without one the caller gets the shared empty layer,
// which the next failed search on the same thread empties again.
const vqMapLayer& vqMapData::getMapLayerByDecoLayerId(std::string_view id) const {
    for (const vqMapLayer& layer : m_layers)
        if (layer.getDecoLayerId() == id)
            return layer;
    return noLayer();
}

// --- the look of decorations ---

void vqMapData::updateCloudLayer(const std::function<bool(const std::string&)>& isOpened) {
    // isOpened is asked once for a building, and its answer holds for all the layers of that
    // building.
    for (const std::string& building : vqGameDataDecoManager::the().getUniqueBuildingSetIdList())
        updateCloudLayer(building, isOpened(building));
}

// The sheet also names the layers of other levels, which this map did not load.
void vqMapData::eachLayerOf(std::string_view building, const std::function<void(vqMapLayer&)>& visit) {
    // Rows are matched to layers by name, and where two layers share one, only the first is
    // visited.
    for (const vqGameDataDeco* deco : vqGameDataDecoManager::the().getGameDecoDataListByBuildingSetId(building))
        if (vqMapLayer* layer = find(deco->getLayerName()))
            visit(*layer);
}

void vqMapData::updateCloudLayer(std::string_view building, bool open) {
    eachLayerOf(building, [=](vqMapLayer& layer) { layer.setOpen(open); });
}

void vqMapData::showOpening(std::string_view building, float progress) {
    eachLayerOf(building, [=](vqMapLayer& layer) { layer.showOpening(progress); });
}

void vqMapData::disableCloudLayerExcept(std::string_view building) {
    const vqGameDataDecoManager& decos = vqGameDataDecoManager::the();
    for (int i = 0; i < decos.getCommonGameDataSize(); ++i)
        if (const vqGameDataDeco* deco = decos.getCommonGameDataByOrder(i))
            if (vqMapLayer* layer = find(deco->getLayerName()))
                layer->setOpen(deco->buildingSetId == building);
}

// Rows not marked as select effect layers are dropped before the search by name, so the plain
// layers with the same id stay as they are.
void vqMapData::showSelectEffectByMapLayerId(std::string_view id) {
    for (const vqGameDataDeco* deco : vqGameDataDecoManager::the().getGameDecoDataListByMapLayerId(id))
        if (vqMapLayer* layer = deco->selectEffectLayer ? find(deco->getLayerName()) : nullptr)
            layer->showSelectEffectToLayerTiles();
}

// Goes through the layers of the map, not the rows of the sheet; each layer decides by its own
// decoSetId whether it is meant.
void vqMapData::setWeatherModeByLayerId(int mode, std::string_view id, bool except, float seconds) {
    for (vqMapLayer& layer : m_layers)
        layer.setWeatherModeByLayerId(mode, id, except, seconds);
}

void vqMapData::setWeatherModeByLayerType(int mode, int typeBits, bool except, float seconds) {
    for (vqMapLayer& layer : m_layers)
        layer.setWeatherModeByLayerType(mode, typeBits, except, seconds);
}

void vqMapData::updateWeather(float dt) {
    constexpr float betweenLights = 0.1f; // a finer change isn't seen, and each touches all tiles
    // Time is gathered until it is worth a pass: with steps of 0.016 the seventh reaches 0.112,
    // and the layers are told 0.112, not 0.016. Passing only dt would make the changes run too
    // slowly.
    m_sinceLastLight += dt;
    if (m_sinceLastLight < betweenLights)
        return;
    for (vqMapLayer& layer : m_layers)
        layer.updateWeather(m_sinceLastLight);
    // Set to 0 rather than lowered by the interval, because the layers were given the whole sum.
    m_sinceLastLight = 0;
}

// --- one layer ---

std::string vqMapLayer::getDecoLayerId() const { return vqGameDataDecoManager::the().getMapLayerId(decoSetId); }

void vqMapLayer::setWeatherModeByLayerId(int mode, std::string_view layerId, bool except, float seconds) {
    // With except false the layers of this id change, with except true all the others do.
    if ((getDecoLayerId() == layerId) != except)
        setWeatherMode(mode, seconds);
}

void vqMapLayer::setWeatherModeByLayerType(int mode, int typeBits, bool except, float seconds) {
    // One common bit is enough: a layer of type 2 matches typeBits 6. The comparison with 0 turns
    // the bits into a bool, which except can then reverse.
    if (((vqGameDataDecoManager::the().getMapLayerType(decoSetId) & typeBits) != 0) != except)
        setWeatherMode(mode, seconds);
}
