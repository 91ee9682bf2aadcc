#include "story/cinema/stage.h"
#include "framework/game.h"
#include "gamedata/string_table.h"
#include "maps/map_data.h"
#include "town/game_map.h"

namespace story {

vqGameMap& townMap() { return *vqGame::the().getCurrentGameMap(); }
canvas::Node& screen() { return *townMap().parent(); }
void zoomTo(float scale) { townMap().applyScale(townMap().getDefaultMapScale() * scale); }

canvas::Vec2 placeOfTile(canvas::Vec2 tile) {
    return vqGameMap::getMapData().getMapPosByTilePos(int(tile.x), int(tile.y));
}

}
