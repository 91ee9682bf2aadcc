/*
 * Loads a Tiled map into layers and answers questions about its places, layers and cells.
 * loadMapDataFromFile() reads the file and turns its gids into tiles with positions and z orders;
 * mergeLayers() then builds the stacks from which the questions about cells are answered. The file
 * stays open to later requests, so a layer can be read afterwards or take over the tiles of
 * another. Changed tiles reach the stacks only through updateZOrderLayer() or a new merge.
 */
#include "maps/map_data.h"
#include "engine/measuring.h"
#include "maps/map_files.h"

namespace {

// Converting a float outside the range of int is undefined, so NaN becomes 0 and the rest is
// clamped first. The fraction is cut off towards zero.
int whole(float value) { // also of places that are nowhere
    return std::isnan(value) ? 0 : int(std::clamp(value, -1e9f, 1e9f));
}
}

// Layers lie 65536 apart, and within one a lower place comes in front: layer 2 at y 100 gives
// 131072 + 75536 - 100 = 206508. The layer decides as long as heights differ by less than 65536.
int getLayerZOrderByMapPos(int layerIndex, CVector2<float> place) {
    return whole(float(uint16_t(layerIndex)) * 65536.f + 75536.f - place.y);
}

// --- loading ---

void vqMapData::clear() {
    m_layers.clear();
    m_stacks = {};
    m_map.tilesets.clear();
    m_map.objectLayers.clear();
}

// A file that can't be opened leaves the loaded map as it was. Layers are appended, so call
// clear() before loading another map.
bool vqMapData::loadMapDataFromFile(const std::string& file, const std::string& onlyLayer) {
    checkElapsed("vqMapData::getTmxMapRoot 1");
    std::optional<tiled::File> parsed = maps::openMap(mapFolder, file);
    checkElapsed("vqMapData::getTmxMapRoot 1");
    if (!parsed)
        return false;
    m_file = std::move(parsed);

    tiled::Choice choice{onlyLayer, {}};
    for (const vqLoadLayerInfo& info : m_wanted)
        choice.wanted.push_back(info.layerName);
    checkElapsed("vqMapData::getTmxMapRoot 2");
    tiled::Map map = m_file->read(choice);
    checkElapsed("vqMapData::getTmxMapRoot 2");
    // The layers are taken out before the map is stored, and it is stored before they are filled,
    // because fill() needs its size and tile measures.
    std::vector<tiled::Layer> layers = std::move(map.layers);
    m_map = std::move(map);
    m_orientation = m_map.orientation.value_or(m_orientation);
    for (tiled::Layer& from : layers) {
        vqMapLayer& layer = m_layers.emplace_back();
        layer.layerIndex = from.index;
        // An index into m_wanted, since the choice was filled in the same order; below 0 the layer
        // wasn't asked for by name.
        if (from.wanted >= 0) {
            layer.decoSetId = m_wanted[size_t(from.wanted)].decoSetId;
            layer.decoTag = m_wanted[size_t(from.wanted)].decoTag;
        }
        fill(layer, std::move(from));
    }
    return true;
}

// The z orders come from the layerIndex the caller's layer already has, as fill() doesn't set it.
bool vqMapData::loadMapLayerData(std::string_view name, vqMapLayer& layer) const {
    std::optional<tiled::Layer> from = m_file ? m_file->layer(name) : std::nullopt;
    if (from)
        fill(layer, std::move(*from));
    return from.has_value();
}

void vqMapData::fill(vqMapLayer& layer, tiled::Layer from) const {
    layer.name = layer.tilesFrom = std::move(from.name);
    layer.visible = from.isVisible;
    layer.ignoreZOrder = from.ignoresZOrder;
    layer.init(m_map.width, m_map.height);
    layer.putTiles(tilesOf(from.cells.data(), layer.layerIndex));
}

std::vector<vqMapLayer::Tile> vqMapData::tilesOf(const tiled::Gid* cells, int layerIndex) const {
    std::vector<vqMapLayer::Tile> tiles;
    const std::vector<tiled::Gid> emptyRow(size_t(m_map.width));
    for (int row = 0; row < m_map.height; ++row, cells += m_map.width) {
        if (std::equal(emptyRow.begin(), emptyRow.end(), cells)) // most are, in most layers of the town
            continue;
        for (int column = 0; column < m_map.width; ++column)
            if (const tiled::Gid gid = cells[column])
                tiles.push_back(
                    {column, row, gid, getLayerZOrderByMapPos(layerIndex, getMapPosByTilePos(column, row))});
    }
    // Reading goes row by row, but the tiles leave column by column, each from the top down.
    // CellStacks::setLayer() depends on this order where large objects overlap, since the later
    // tile wins.
    std::ranges::stable_sort(tiles, {}, &vqMapLayer::Tile::column);
    return tiles;
}

void vqMapData::initPathMap() {
    // Made anew even when the layer is missing, so no ways of an earlier map remain.
    m_ways = maps::PathGrid(m_map.width, m_map.height);
    vqMapLayer ways;
    if (!loadMapLayerData("LayerForPathFind", ways))
        return;
    for (int column = 0; column < m_map.width; ++column)
        for (int row = 0; row < m_map.height; ++row)
            m_ways.setWalkable({column, row}, ways.getTile(column, row) != 0);
}

void vqMapData::mergeLayers() {
    m_stacks.reset(m_map.width, m_map.height, [this](tiled::Gid gid) { return m_map.tile(gid); });
    // The position in m_layers is what a Standing remembers, so adding or moving layers calls for
    // another merge.
    for (size_t i = 0; i < m_layers.size(); ++i)
        m_stacks.setLayer(i, m_layers[i]);
}

// The layer keeps its name and its own index for the z orders; only the tiles and tilesFrom
// change. On false it is untouched.
bool vqMapData::updateLayer(vqMapLayer& layer, std::string_view fromLayer) {
    if (layer.tilesFrom == fromLayer)
        return false;
    const std::vector<tiled::Gid> cells = m_file ? m_file->cells(fromLayer) : std::vector<tiled::Gid>();
    if (cells.empty())
        return false;
    layer.putTiles(tilesOf(cells.data(), layer.layerIndex));
    layer.tilesFrom = fromLayer;
    return true;
}

void vqMapData::updateZOrderLayer(const vqMapLayer& layer) {
    // The layer is known by its address, so a copy of one changes nothing.
    for (size_t i = 0; i < m_layers.size(); ++i)
        if (&m_layers[i] == &layer)
            m_stacks.setLayer(i, layer);
}

// --- places ---

CVector2<float> vqMapData::getMapPosByTilePos(int column, int row) const {
    const int w = m_map.tileWidth, h = m_map.tileHeight;
    if (m_orientation == tiled::Orientation::Orthogonal)
        return {float(column * w), float(m_map.height * h - h * (row + 1))};
    // In a 10 by 10 map with tiles of 64 by 32, tile (3, 2) lies at x = 10 * 32 = 320 and y = 13 *
    // 16 = 208.
    return {float((m_map.width + column - row - 1) * (w / 2)), float((2 * m_map.height - column - row - 2) * (h / 2))};
}

CVector2<int> vqMapData::getTilePosByMapPos(CVector2<float> place) const {
    const int w = m_map.tileWidth, h = m_map.tileHeight;
    // Half a tile is a divisor below and would be 0 for a size of 1; a map not yet loaded has size
    // 0.
    if (w < 2 || h < 2)
        return {};
    const CVector2<int> all = pixelSize();
    const float down = float(all.y) - place.y;
    // With 10 rows of 32, y 0 would give 320 / 32 = 10, one row too far; 319 / 32 gives 9.
    if (m_orientation == tiled::Orientation::Orthogonal) // the lower edge belongs to the last row
        return {whole(place.x / float(w)), place.y == 0 ? (all.y - 1) / h : whole(down / float(h))};
    // The reverse of the diamond layout: the middle of tile (3, 2) above, (352, 224), gives a = 6
    // and b = 1, so 3.5 and 2.5, cut to (3, 2). Places off the map give tiles off the map.
    const float a = down / float(h / 2), b = (place.x - float(all.x / 2)) / float(w / 2);
    return {whole((a + b) * 0.5f), whole((a - b) * 0.5f)};
}

// --- layers ---

vqMapLayer& vqMapData::noLayer() {
    thread_local vqMapLayer layer;
    // Emptied at every call, so nothing written to it reaches the next caller; one for each
    // thread, so that loading doesn't disturb others.
    return layer = {};
}

vqMapLayer* vqMapData::find(std::string_view name) {
    const auto found = std::find_if(m_layers.begin(), m_layers.end(), [=](auto& layer) { return layer.name == name; });
    return found == m_layers.end() ? nullptr : &*found;
}

const vqMapLayer& vqMapData::getMapLayerByName(std::string_view name) const {
    const vqMapLayer* layer = const_cast<vqMapData*>(this)->find(name);
    return layer ? *layer : noLayer();
}

vqMapLayer& vqMapData::getMapLayerRefByName(std::string_view name) {
    if (vqMapLayer* layer = find(name))
        return *layer;
    maps::complain("not exist layer : " + std::string(name));
    return noLayer();
}

int vqMapData::getMapLayerOrderByLayerIndex(int layerIndex) const {
    for (size_t i = 0; i < m_layers.size(); ++i)
        if (m_layers[i].layerIndex == layerIndex)
            return int(i);
    return -1;
}

vqMapLayer& vqMapData::getLayer(int decoSetId, std::string_view decoTag) {
    for (vqMapLayer& layer : m_layers)
        if (layer.decoSetId == decoSetId && layer.decoTag == decoTag)
            return layer;
    return noLayer();
}

// --- what stands on a cell ---

int vqMapData::getLayerZOrderByTilePos(int column, int row) const {
    const auto stack = m_stacks.at(column, row);
    // From the top down, passing over layers that ignore the z order. An empty cell and one off
    // the map both give noZOrder.
    for (size_t i = stack.size(); i-- > 0;)
        if (!stack[i].ignoreZOrder)
            return stack[i].zOrder;
    return vqMapLayer::noZOrder;
}

const vqMapLayer& vqMapData::getTopLayer(int column, int row) const {
    const auto stack = m_stacks.at(column, row);
    return stack.empty() ? noLayer() : m_layers[stack.back().layer];
}

const maps::Standing* vqMapData::getTopLayerHasObjectCategory(int column, int row, std::string_view category) const {
    // An unknown category ends the search before it starts. The pointer found leads into the stack
    // and holds only until a layer is written again.
    const std::optional<uint16_t> wanted = m_stacks.category(category);
    const auto stack = m_stacks.at(column, row);
    for (size_t i = stack.size(); wanted && i-- > 0;)
        if (stack[i].category == wanted)
            return &stack[i];
    return nullptr;
}

bool vqMapData::isExistTileObjectCategory(int column, int row, std::string_view category, tiled::Tile* found) const {
    const maps::Standing* top = getTopLayerHasObjectCategory(column, row, category);
    // A layer stands at most once on a cell, so 2 entries with 3 layers mean that one has nothing
    // here, which counts as the empty category.
    if (!top && !(category.empty() && m_stacks.at(column, row).size() < m_layers.size()))
        return false;
    if (found)
        *found = m_map.tile(top ? top->gid : 0);
    return true;
}

vqMapData::vqBaseLayerInfo vqMapData::getBaseLayerInfoByDecoLayerId(std::string_view id) {
    static constexpr struct { // of another map: ours has none of them, and sorts people by the layers they walk on
        std::string_view id, layer;
        CVector2<int> tile;
    } houses[] = {{"StaffC_House", "StaffC_House_B_201", {142, 106}},
                  {"StaffB_Office", "StaffB_House_B_302_0", {97, 100}},
                  {"Singing_Room", "Singing_Room_B_8_0", {82, 92}},
                  {"StaffA_Office", "StaffA_House_B_301_0", {104, 100}}};
    for (const auto& house : houses)
        if (house.id == id)
            return {std::string(house.layer), house.tile};
    // An id outside the table gets an empty layer name.
    return {};
}
