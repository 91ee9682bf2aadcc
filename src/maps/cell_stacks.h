// What stands on each cell, layer over layer. People ask it many times in every step.
#pragma once
#include "maps/map_layer.h"

namespace maps {

struct Standing {          // a tile that covers the cell, which another cell may carry
    uint16_t layer = 0;    // its place in the map's list
    uint16_t category = 0; // see CellStacks::category()
    bool ignoreZOrder = false;
    int zOrder = 0; // of the cell that carries it
    tiled::Gid gid = 0;
};

class CellStacks {
public:
    using Lookup = std::function<tiled::Tile(tiled::Gid)>;
    void reset(int width, int height, Lookup lookup);
    void setLayer(size_t place, const vqMapLayer& layer);          // also again, when its tiles are others
    std::span<const Standing> at(int column, int row) const;       // the lowest layer first
    std::optional<uint16_t> category(std::string_view name) const; // none: no tile has this "object_category"

private:
    struct Kind { // of a gid
        std::span<const struct CellRange> area;
        uint16_t category = 0;
    };
    const Kind& kind(tiled::Gid gid);
    bool isInside(int column, int row) const { return column >= 0 && row >= 0 && column < m_width && row < m_height; }

    int m_width = 0, m_height = 0;
    Lookup m_lookup;
    std::vector<std::vector<Standing>> m_cells;
    std::vector<std::vector<uint32_t>> m_cellsOfLayer;
    std::unordered_map<tiled::Gid, Kind> m_kinds;
    std::map<std::string, uint16_t, std::less<>> m_categories;
    std::vector<vqMapLayer::Tile> m_scratch; // of the layer that is being written
};
}
