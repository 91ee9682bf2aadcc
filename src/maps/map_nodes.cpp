#include "canvas/picture.h"
#include "maps/map_data.h"
#include "maps/map_files.h"

using namespace canvas;

// In the order in which they are drawn: then each one is simply the parent's next child.
void vqMapData::placeTiles(std::span<vqMapLayer> layers, Node& parent) {
    struct Order {
        int zOrder;
        vqMapLayer* layer;
        const vqMapLayer::Tile* tile;
    };
    std::vector<Order> orders;
    for (vqMapLayer& layer : layers) {
        layer.setGameLayer(&parent);
        layer.setWeatherMode(-1);
        layer.removeMapTile(false);
        for (const vqMapLayer::Tile& tile : layer.getTilesMap())
            orders.push_back({tile.zOrder, &layer, &tile});
    }
    std::stable_sort(orders.begin(), orders.end(), [](auto& a, auto& b) { return a.zOrder < b.zOrder; });

    std::unordered_map<const tiled::Tileset*, Ptr<Texture>> textures;
    for (const auto& [zOrder, layer, place] : orders) {
        const tiled::Tile tile = m_map.tile(place->gid);
        if (!tile || tile.property("unseen") == "true") // thousands only say who is drawn above what
            continue;
        const auto [known, isNew] = textures.try_emplace(tile.tileset);
        if (isNew && maps::mayName(tile.tileset->image + ".png"))
            known->second = textures::get(mapFolder + tile.tileset->image + ".png");
        if (!known->second) // told once, by whoever looked for it
            continue;
        const tiled::Rect cut = tile.tileset->rect(tile.column, tile.row);
        Ptr<Picture> picture =
            Picture::cut(known->second, {float(cut.x), float(cut.y), float(cut.width), float(cut.height)});
        picture->setAnchor({0, 0});
        picture->setFlip(tile.isMirroredX, tile.isMirroredY);
        picture->setPosition(getMapPosByTilePos(place->column, place->row));
        layer->addMapLayerTile(picture.get(), tile.property("object_id"));
        parent.add(std::move(picture), zOrder);
    }
}
