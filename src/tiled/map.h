// A map drawn with Tiled, as plain data: no pictures, no nodes. file.h reads it.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace tiled {

// A tile's number as it stands in a layer; 0 is an empty cell. The three highest bits say how the tile is turned.
using Gid = uint32_t;
inline constexpr Gid mirroredX = 1u << 31, mirroredY = 1u << 30, transposed = 1u << 29;
inline constexpr Gid turns = mirroredX | mirroredY | transposed;

// What the map's author wrote on a tile.
struct TileNotes {
    int id = -1;
    std::string type;
    std::vector<std::pair<std::string, std::string>> properties; // the first of a name counts

    const std::string& property(std::string_view name) const; // empty when absent
};

struct Rect {
    int x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
};

struct Tileset {
    std::string name;
    std::string image; // without a trailing ".png"
    int firstGid = -1;
    int tileWidth = -1, tileHeight = -1;
    int spacing = 0, margin = 0;
    int columns = 0, rows = 0;                    // tiles that the picture really holds
    std::vector<std::pair<int, TileNotes>> notes; // by local index, sorted

    bool holds(Gid gid) const;
    const TileNotes* notesOf(int localIndex) const; // null: none
    Rect rect(int column, int row) const;           // within the picture
};

// One gid looked up. Valid as long as its map; without a tileset nothing was found.
struct Tile {
    const Tileset* tileset = nullptr;
    Gid gid = 0; // without the turning bits
    int column = 0, row = 0, localIndex = -1;
    const TileNotes* notes = nullptr;
    bool isMirroredX = false, isMirroredY = false, isTransposed = false;

    explicit operator bool() const { return tileset != nullptr; }
    const std::string& property(std::string_view name) const;
};

struct Layer {
    std::string name;
    int index = 0;   // place among the counted layers of the file: later ones stand in front
    int wanted = -1; // place of its name in Choice::wanted
    bool isVisible = true;
    bool ignoresZOrder = false;
    int width = 0, height = 0;
    std::vector<Gid> cells; // row by row

    Gid at(int column, int row) const { // 0 outside
        const bool inside = column >= 0 && row >= 0 && column < width && row < height;
        return inside ? cells[size_t(row) * size_t(width) + size_t(column)] : 0;
    }
};

struct Object { // a tile that stands freely
    Gid gid = 0;
    int x = 0, y = 0;
};

struct ObjectLayer {
    std::string name;
    int index = 0;
    int tileWidth = -1, tileHeight = -1;
    std::vector<Object> objects;
};

enum class Orientation { Orthogonal, Isometric };
enum class Look { Turned, Exact }; // Exact: a gid with turning bits is not found

struct Map {
    std::optional<Orientation> orientation; // none: the file names another one, or none
    int width = 0, height = 0;              // tiles
    int tileWidth = -1, tileHeight = -1;    // pixels
    std::vector<Tileset> tilesets;
    std::vector<Layer> layers;
    std::vector<ObjectLayer> objectLayers;

    Tile tile(Gid gid, Look look = Look::Turned) const;
};
}
