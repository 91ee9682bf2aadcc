#include "canvas/pilot.h"
#include "maps/map_data.h"
#include "support/game_fixture.h"
#include "town/game_map.h"
#include <gtest/gtest.h>

using namespace canvas;

TEST(TownMap, shows_only_its_built_part_at_every_zoom) {
    if (!Game::hasPack())
        GTEST_SKIP() << "the pack is not built";
    Game game({1920, 1080});
    game.save.loadGameMap();
    auto* map = game.scene()->add(build<vqGameMap>());
    map->initGameMap();
    const vqMapData& data = game.save.getMapDataRef();
    for (const float scale : {map->getMinScale(), map->getMaxScale()}) {
        map->applyScale(scale);
        for (const Vec2 far : {Vec2{0, 0}, Vec2{0, 1e5f}, Vec2{1e5f, 0}, Vec2{1e5f, 1e5f}}) {
            map->centerMap(far);
            const Vec2 low = map->getMapPosByScreenPos({0, 0}), high = map->getMapPosByScreenPos({1920, 1080});
            EXPECT_GE(low.x, data.getMapPosByTilePos(71, 108).x - 1);
            EXPECT_GE(low.y, data.getMapPosByTilePos(161, 143).y - 1);
            EXPECT_LE(high.x, data.getMapPosByTilePos(160, 32).x + 1);
            EXPECT_LE(high.y, data.getMapPosByTilePos(62, 32).y + 1);
        }
    }
}
