/*
 * Keeps for each cell of a map the tiles that cover it, sorted by layer. reset() sets the size and
 * the tile lookup and must come first; setLayer() then writes one layer at a time, and at() and
 * category() answer from what was written. A gid is looked up once, and its area and category
 * number are kept for all later tiles.
 */
#include "maps/cell_stacks.h"
#include "maps/object_area.h"

namespace maps {

void CellStacks::reset(int width, int height, Lookup lookup) {
    *this = {};
    m_width = width;
    m_height = height;
    m_lookup = std::move(lookup);
    m_cells.resize(size_t(width) * size_t(height));
    m_scratch.resize(m_cells.size());
}

const CellStacks::Kind& CellStacks::kind(tiled::Gid gid) {
    const auto [entry, isNew] = m_kinds.try_emplace(gid);
    if (isNew) {
        const std::string& name = m_lookup(gid).property("object_category");
        entry->second.area = objectArea(name);
        // Numbers are given from 1 up as new names turn up, so 0 stays free for tiles without a
        // category.
        if (!name.empty())
            entry->second.category = m_categories.emplace(name, uint16_t(m_categories.size() + 1)).first->second;
    }
    return entry->second;
}

// A name that no tile met so far has carried gives none, which is not the 0 of the empty name.
std::optional<uint16_t> CellStacks::category(std::string_view name) const {
    if (name.empty())
        return Kind{}.category;
    const auto known = m_categories.find(name);
    return known == m_categories.end() ? std::nullopt : std::optional(known->second);
}

std::span<const Standing> CellStacks::at(int column, int row) const {
    if (!isInside(column, row))
        return {};
    return m_cells[size_t(column) + size_t(row) * size_t(m_width)];
}

void CellStacks::setLayer(size_t place, const vqMapLayer& layer) {
    if (m_cellsOfLayer.size() <= place)
        m_cellsOfLayer.resize(place + 1);
    std::vector<uint32_t>& covered = m_cellsOfLayer[place];
    // Takes out what this layer wrote last time, going only to the cells on its own list, so a
    // repeated call needn't search the map.
    for (const uint32_t cell : covered)
        std::erase_if(m_cells[cell], [place](const Standing& one) { return one.layer == place; });
    covered.clear();

    // Each tile first empties its own cell and then covers its area: where two meet, the later one wins.
    for (const vqMapLayer::Tile& tile : layer.getTilesMap()) {
        if (!isInside(tile.column, tile.row))
            continue;
        m_scratch[size_t(tile.column) + size_t(tile.row) * size_t(m_width)].gid = 0;
        for (const CellRange& range : kind(tile.gid).area)
            for (int row = std::max(0, tile.row + range.top); row <= std::min(m_height - 1, tile.row + range.bottom);
                 ++row)
                for (int column = std::max(0, tile.column + range.left);
                     column <= std::min(m_width - 1, tile.column + range.right); ++column) {
                    const auto cell = uint32_t(column + row * m_width);
                    m_scratch[cell] = tile;
                    covered.push_back(cell);
                }
    }
    size_t kept = 0;
    // A cell covered twice is listed twice; the exchange hands its tile out once and leaves the
    // scratch empty for the next layer.
    for (const uint32_t cell : covered) {
        const vqMapLayer::Tile tile = std::exchange(m_scratch[cell], {});
        if (!tile.gid) // emptied again, or written already
            continue;
        std::vector<Standing>& stack = m_cells[cell];
        // Layers may be written in any order: with 0 and 3 on the cell, 2 goes in between.
        auto above = stack.end();
        while (above != stack.begin() && std::prev(above)->layer > place)
            --above;
        stack.insert(above, {uint16_t(place), kind(tile.gid).category, layer.ignoreZOrder, tile.zOrder, tile.gid});
        covered[kept++] = cell;
    }
    covered.resize(kept);
}
}
