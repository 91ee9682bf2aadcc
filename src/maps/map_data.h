// A map drawn with Tiled, as the game asks about it. Map positions are pixels from the lower left corner, tile
// positions are (column, row) from the top.
#pragma once
#include "maps/cell_stacks.h"
#include "maps/path_grid.h"
#include "tiled/file.h"

struct vqLoadLayerInfo {
    std::string layerName;
    int decoSetId = -1;
    std::string decoTag;
};

class vqMapData {
public:
    struct vqBaseLayerInfo { // what people are sorted against who belong to a house
        std::string baseLayerName;
        CVector2<int> tile;
    };

    vqMapData() = default;
    vqMapData(const vqMapData&) = delete; // what it looks up points into it

    // --- loading: may run on a thread of its own, as long as nobody else asks ---
    std::string mapFolder = "map/";
    void clear(); // of all that was loaded but the ways
    // Empty: all that are visible.
    void setShowLayerList(std::vector<vqLoadLayerInfo> list) { m_wanted = std::move(list); }
    bool loadMapDataFromFile(const std::string& file, const std::string& onlyLayer = "");
    void initPathMap(); // from the layer "LayerForPathFind"; without one people walk everywhere
    void mergeLayers(); // before any question about what stands on a cell

    // --- places ---
    int width() const { return m_map.width; } // in tiles
    int height() const { return m_map.height; }
    CVector2<int> pixelSize() const { return {m_map.width * m_map.tileWidth, m_map.height * m_map.tileHeight}; }
    CVector2<float> getMapPosByTilePos(int column, int row) const; // of the tile picture's lower left corner
    CVector2<int> getTilePosByMapPos(CVector2<float> place) const;
    std::vector<CVector2<int>> makePath(CVector2<int> from, CVector2<int> to) const { return m_ways.path(from, to); }
    bool isWalkable(CVector2<int> tile) const { return m_ways.isWalkable(tile); }

    // --- layers. One that is not there is an empty one, which may be asked and told anything. ---
    std::span<const vqMapLayer> getMapLayers() const { return m_layers; }
    std::span<vqMapLayer> getMapLayers() { return m_layers; }
    const vqMapLayer& getMapLayerByName(std::string_view name) const;
    vqMapLayer& getMapLayerRefByName(std::string_view name); // tells the log when it is missing
    const vqMapLayer& getMapLayerByDecoLayerId(std::string_view id) const;
    int getMapLayerOrderByLayerIndex(int layerIndex) const; // spare; -1: none
    vqMapLayer& getLayer(int decoSetId, std::string_view decoTag);
    // A layer of the file, shown or not, for the caller to keep. False: there is none of that name.
    bool loadMapLayerData(std::string_view name, vqMapLayer& layer) const;
    // Takes the tiles of another layer of the file in place of its own. False: they stand there already, or there are
    // none.
    bool updateLayer(vqMapLayer& layer, std::string_view fromLayer);
    void updateZOrderLayer(const vqMapLayer& layer); // one of this map's, whose tiles have changed

    // --- what stands on a cell: large objects cover more than the cell of their tile ---
    int getLayerZOrderByTilePos(int column, int row) const;
    const vqMapLayer& getTopLayer(int column, int row) const;
    const maps::Standing* getTopLayerHasObjectCategory(int column, int row, std::string_view category) const; // or null
    // The empty category is that of all tiles without one, and of a layer that has nothing on the cell.
    bool isExistTileObjectCategory(int column, int row, std::string_view category, tiled::Tile* found = nullptr) const;
    tiled::Tile getTileSetData(tiled::Gid gid, bool exactOnly = false) const { // spare
        return m_map.tile(gid, exactOnly ? tiled::Look::Exact : tiled::Look::Turned);
    }

    // --- nodes, direct children of `parent` ---
    void createLayers(std::span<vqMapLayer> layers, canvas::Node& parent);
    void createLayer(vqMapLayer& layer, canvas::Node& parent) { createLayers({&layer, 1}, parent); }
    void createTmxMap(canvas::Node& parent, const std::function<bool(const std::string& buildingSetId)>& isOpened);

    // --- the look of decorations: a closed building is dark ---
    void updateCloudLayer(const std::function<bool(const std::string& buildingSetId)>& isOpened);
    void updateCloudLayer(std::string_view buildingSetId, bool open);
    void showOpening(std::string_view buildingSetId, float progress); // of a closed one: 0 to 1
    void disableCloudLayerExcept(std::string_view buildingSetId);     // spare; all others are dark
    void showSelectEffectByMapLayerId(std::string_view mapLayerId);
    // In so many seconds, as updateWeather passes them; with 0 at once, also when it is on its way already.
    void setWeatherModeByLayerId(int mode, std::string_view decoLayerId, bool except, float seconds = 0);
    void setWeatherModeByLayerType(int mode, int typeBits, bool except, float seconds = 0);
    void updateWeather(float dt);

    static vqBaseLayerInfo getBaseLayerInfoByDecoLayerId(std::string_view id);

private:
    vqMapLayer* find(std::string_view name);
    void eachLayerOf(std::string_view buildingSetId, const std::function<void(vqMapLayer&)>& visit);
    static vqMapLayer& noLayer(); // told or asked anything, it stays empty
    void placeTiles(std::span<vqMapLayer> layers, canvas::Node& parent);
    void fill(vqMapLayer& layer, tiled::Layer from) const; // keeps its index
    std::vector<vqMapLayer::Tile> tilesOf(const tiled::Gid* cells, int layerIndex) const;

    tiled::Map m_map; // sizes and tilesets; its layers become ours
    std::optional<tiled::File> m_file;
    tiled::Orientation m_orientation = tiled::Orientation::Orthogonal;
    std::vector<vqLoadLayerInfo> m_wanted;
    std::vector<vqMapLayer> m_layers;
    maps::CellStacks m_stacks;
    maps::PathGrid m_ways;
    float m_sinceLastLight = 0;
};

int getLayerZOrderByMapPos(int layerIndex, CVector2<float> place); // of a thing that stands there
