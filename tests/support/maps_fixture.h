// Small maps written as text.
#pragma once
#include "maps/map_data.h"
#include "support/gamedata_fixture.h"

inline std::string csv(int width, int height, const std::map<std::pair<int, int>, uint32_t>& tiles) {
    std::string text;
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column) {
            const auto tile = tiles.find({column, row});
            text += std::to_string(tile == tiles.end() ? 0 : tile->second) + ",";
        }
    text.pop_back();
    return text;
}

struct LayerText {
    std::string name;
    std::map<std::pair<int, int>, uint32_t> tiles;
    std::string more; // attributes, then properties
};

class Maps : public GameData {
protected:
    // Tiles 1 to 8 of 32 x 32; tile 2 is a house, 3 a chair, 4 a street lamp, 5 covers nothing.
    void load(const std::string& head, int width, int height, const std::vector<LayerText>& layers,
              std::vector<vqLoadLayerInfo> wanted = {}) {
        const auto note = [](int id, const char* name, const char* value) {
            return "<tile id='" + std::to_string(id) + "'><properties><property name='" + name + "' value='" + value +
                   "'/></properties></tile>";
        };
        std::string text = "<map " + head + " width='" + std::to_string(width) + "' height='" + std::to_string(height) +
                           "'><tileset firstgid='1' name='t' tilewidth='32' tileheight='32'><image source='tiles.png' "
                           "width='128' height='64'/>" +
                           note(1, "object_category", "B_8") + note(2, "object_category", "Chair_Front") +
                           note(3, "object_id", "streetlamp_0") + note(4, "object_category", "funi_2") + "</tileset>";
        for (const LayerText& layer : layers)
            text += "<layer name='" + layer.name + "' " + layer.more + "><data encoding='csv'>" +
                    csv(width, height, layer.tiles) + "</data></layer>";
        canvas::files::replaceSafely("test.tmx", text + "</map>");
        map.clear();
        map.setShowLayerList(std::move(wanted));
        ASSERT_TRUE(map.loadMapDataFromFile("test.tmx"));
        map.initPathMap();
        map.mergeLayers();
    }

    vqMapData map;
};

inline const std::string orthogonal = "orientation='orthogonal' tilewidth='64' tileheight='32'";
inline const std::string isometric = "orientation='isometric' tilewidth='64' tileheight='32'";
