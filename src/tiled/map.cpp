#include "tiled/map.h"

namespace tiled {
namespace {
const std::string nothing;
}

const std::string& TileNotes::property(std::string_view name) const {
    for (const auto& [key, value] : properties)
        if (key == name)
            return value;
    return nothing;
}

const std::string& Tile::property(std::string_view name) const { return notes ? notes->property(name) : nothing; }

bool Tileset::holds(Gid gid) const {
    const int64_t local = int64_t(gid) - firstGid;
    return local >= 0 && local < int64_t(columns) * rows;
}

const TileNotes* Tileset::notesOf(int localIndex) const {
    const auto at = std::partition_point(notes.begin(), notes.end(), [=](auto& n) { return n.first < localIndex; });
    return at != notes.end() && at->first == localIndex ? &at->second : nullptr;
}

Rect Tileset::rect(int column, int row) const {
    return {margin + column * (tileWidth + spacing), margin + row * (tileHeight + spacing), tileWidth, tileHeight};
}

Tile Map::tile(Gid gid, Look look) const {
    auto find = [&](Gid wanted) {
        Tile found;
        for (const Tileset& set : tilesets) // where two overlap, the first one in the file holds
            if (set.holds(wanted)) {
                const int local = int(int64_t(wanted) - set.firstGid);
                found = {&set, wanted, local % set.columns, local / set.columns, local, set.notesOf(local)};
                break;
            }
        return found;
    };
    Tile tile = gid ? find(gid) : Tile{};
    if (tile || look == Look::Exact || !(gid & turns))
        return tile;
    tile = find(gid & ~turns);
    if (tile) {
        tile.isMirroredX = gid & mirroredX;
        tile.isMirroredY = gid & mirroredY;
        tile.isTransposed = gid & transposed;
    }
    return tile;
}
}
