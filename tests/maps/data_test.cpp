/*
 * Checks what the map data answers before anything is drawn. The fixture's load() makes a small
 * map from a shape, a size, layers of tiles and, if given, placed decorations; the tests then ask
 * it for positions, z orders, covering objects and walkable paths. Vertical positions grow upwards
 * while rows count downwards, which explains most of the expected numbers. Two tests need no map
 * file: one fills a single layer by hand, the other a bare path grid.
 */
#include "support/maps_fixture.h"

using canvas::Vec2;

namespace {

TEST_F(Maps, places_and_tiles_turn_into_each_other) {
    load(orthogonal, 10, 8, {});
    // Cells are 64 by 32. With 8 rows, row 3 has 4 rows below it, so (2,3) starts at 2 * 64 = 128
    // and 4 * 32 = 128. That corner lies on the border to row 4 and is read back as row 4, so only
    // points inside a cell lead back to it.
    EXPECT_EQ(map.getMapPosByTilePos(2, 3), (Vec2{128, 128}));
    EXPECT_EQ(map.getTilePosByMapPos({128, 128}), (CVector2<int>{2, 4}));
    EXPECT_EQ(map.getTilePosByMapPos({100, 0}), (CVector2<int>{1, 7}));
    load(isometric, 10, 10, {});
    // The top cell of a 10 by 10 diamond: x is 9 * 32 = 288, y is 320 - 32 = 288. Half a cell
    // further, (320,304) is its middle.
    EXPECT_EQ(map.getMapPosByTilePos(0, 0), (Vec2{288, 288}));
    EXPECT_EQ(map.getTilePosByMapPos({320, 304}), (CVector2<int>{0, 0}));
    for (int column : {0, 4, 9})
        for (int row : {0, 7}) // the middle of a cell leads back to it
            EXPECT_EQ(map.getTilePosByMapPos(map.getMapPosByTilePos(column, row) + Vec2{32, 16}),
                      (CVector2<int>{column, row}));
    // Nothing is expected of the result. The call just has to survive numbers that fit no integer.
    map.getTilePosByMapPos({NAN, 1e30f});
}

TEST_F(Maps, later_layers_and_lower_rows_stand_in_front) {
    // The z order is 75536 minus the height, plus 65536 for each layer: 75536 - 100 = 75436, and
    // 65536 more is 140972. A lower place thus stands in front within a layer, and the next layer
    // before both.
    EXPECT_EQ(getLayerZOrderByMapPos(0, {0, 100}), 75436);
    EXPECT_EQ(getLayerZOrderByMapPos(1, {0, 100}), 140972);
    load(orthogonal, 4, 4, {{"A", {{{1, 2}, 1}}, ""}, {"B", {{{1, 1}, 1}}, ""}});
    EXPECT_EQ(map.getMapLayerByName("A").getZOrder(1, 2), 75536 - 32);
    EXPECT_EQ(map.getMapLayerByName("B").getZOrder(1, 1), 65536 + 75536 - 64);
    // 10000 is the answer for a cell without a tile.
    EXPECT_EQ(map.getMapLayerByName("B").getZOrder(0, 0), 10000);
    // An unknown name is logged and yields a layer without tiles, so callers get a reference in
    // any case.
    EXPECT_EQ(map.getMapLayerRefByName("C").getTile(1, 1), 0u);
    EXPECT_NE(log.find("not exist layer : C"), std::string::npos);
}

TEST(MapLayer, keeps_its_tiles_column_by_column_and_an_emptied_one_its_z_order) {
    vqMapLayer layer;
    layer.setTile(1, 0, 7, false);
    layer.setTile(0, 5, 8, false);
    // Tile 0 means no tile, so this call stores nothing, and the z order set for (2,2) below adds
    // no entry either.
    layer.setTile(2, 2, 0, false);
    layer.setZOrder(1, 0, 42);
    layer.setZOrder(2, 2, 42);
    ASSERT_EQ(layer.getTilesMap().size(), 2u);
    // (0,5) was set after (1,0) but comes first, as the order goes by column and then by row.
    EXPECT_EQ(layer.getTilesMap()[0].row, 5);
    // Without the last argument set to true, a 0 does not overwrite the tile. With it the tile
    // goes, but its z order stays.
    layer.setTile(1, 0, 0, false);
    EXPECT_EQ(layer.getTile(1, 0), 7u);
    layer.setTile(1, 0, 0, true);
    EXPECT_EQ(layer.getTile(1, 0), 0u);
    EXPECT_EQ(layer.getZOrder(1, 0), 42);
}

TEST_F(Maps, large_objects_are_met_on_every_cell_that_they_cover) {
    // The text starts by closing the layer's opening tag and leaves its own last bracket out,
    // because it is put where attributes such as visible='0' go.
    const std::string flat = "><properties><property name='ignore_zorder' value='true'/></properties";
    load(orthogonal, 30, 30,
         {{"Ground", {{{0, 0}, 1}, {{20, 20}, 1}, {{3, 3}, 1}}, flat},
          {"House", {{{20, 20}, 2}, {{1, 5}, 2}}, ""},
          {"Chairs", {{{20, 12}, 3}, {{3, 3}, 5}}, ""}});
    int covered = 0;
    for (int column = 0; column < 30; ++column)
        for (int row = 0; row < 30; ++row)
            covered += column > 10 && map.isExistTileObjectCategory(column, row, "B_8");
    EXPECT_EQ(covered, 80);
    const int house = map.getMapLayerByName("House").getZOrder(20, 20);
    EXPECT_EQ(map.getLayerZOrderByTilePos(15, 9), house);
    EXPECT_EQ(map.getLayerZOrderByTilePos(24, 16), house);
    EXPECT_EQ(map.getLayerZOrderByTilePos(25, 16), 10000);
    EXPECT_EQ(map.getLayerZOrderByTilePos(20, 20), 10000); // only ground, which has no say
    EXPECT_EQ(map.getTopLayer(20, 20).name, "Ground");
    EXPECT_EQ(map.getTopLayer(3, 3).name, "Ground"); // "funi_2" covers nothing
    EXPECT_EQ(map.getTopLayer(20, 12).name, "Chairs");
    EXPECT_EQ(map.getTopLayerHasObjectCategory(20, 12, "Chair_Front")->zOrder,
              map.getMapLayerByName("Chairs").getZOrder(20, 12));
    tiled::Tile found;
    EXPECT_TRUE(map.isExistTileObjectCategory(20, 12, "B_8", &found)); // under the chair
    EXPECT_EQ(found.gid, 2u);
    EXPECT_FALSE(map.isExistTileObjectCategory(0, 0, "no such one"));
    EXPECT_TRUE(map.isExistTileObjectCategory(25, 25, ""));
    EXPECT_EQ(map.getTopLayer(25, 25).name, "");
    EXPECT_EQ(map.getTopLayer(-1, 99).name, ""); // the one at (1,5) was cut at the map's edge

    // Another level of the decoration comes in.
    vqMapLayer& chairs = map.getMapLayerRefByName("Chairs");
    // The first call takes over the tiles of "House", the second finds nothing to change and says
    // so. The z orders must be renewed afterwards, as the checks below compare with them.
    EXPECT_TRUE(map.updateLayer(chairs, "House"));
    EXPECT_FALSE(map.updateLayer(chairs, "House"));
    map.updateZOrderLayer(chairs);
    EXPECT_EQ(map.getLayerZOrderByTilePos(15, 9), chairs.getZOrder(20, 20));
    EXPECT_EQ(map.getTopLayer(15, 9).name, "Chairs");
    EXPECT_FALSE(map.isExistTileObjectCategory(20, 12, "Chair_Front")); // the old level is gone
}

TEST_F(Maps, only_the_layers_of_placed_decorations_are_loaded) {
    load(orthogonal, 2, 2, {{"A", {{{0, 0}, 1}}, ""}, {"B", {{{0, 0}, 1}}, "visible='0'"}, {"C", {}, ""}},
         {{"C", 7, "x"}, {"B", 8, ""}});
    // "A" is not among the decorations and is dropped; the invisible "B" and the empty "C" are
    // kept. layerIndex still counts the dropped layer, so "C" has index 2 but stands at place 1 of
    // those loaded.
    ASSERT_EQ(map.getMapLayers().size(), 2u);
    EXPECT_EQ(map.getLayer(8, "").name, "B");
    EXPECT_EQ(map.getLayer(8, "").layerIndex, 1);
    EXPECT_EQ(map.getLayer(7, "x").layerIndex, 2);
    EXPECT_EQ(map.getMapLayerOrderByLayerIndex(2), 1);
}

TEST_F(Maps, stay_inside_their_folders_and_within_reason) {
    const auto refuses = [&](const std::string& text, const char* why) {
        canvas::files::replaceSafely("test.tmx", text);
        map.clear();
        map.loadMapDataFromFile("test.tmx");
        EXPECT_NE(log.find(why), log.npos) << log;
    };
    refuses("<map width='1' height='1'><tileset firstgid='1' source='../x.tsx'/></map>",
            "../x.tsx, which lies outside");
    refuses("<map", "test.tmx parse fail");
    // 4096 * 4096 cells in 20 layers would be 335,544,320 tiles, asked for by a very short text.
    std::string huge = "<map width='4096' height='4096'>";
    for (int i = 0; i < 20; ++i)
        huge += "<layer/>";
    refuses(huge + "</map>", "cannot be, in 20 layers");
}

TEST_F(Maps, people_walk_where_the_layer_for_it_allows) {
    // Only the four cells with a tile can be walked on, although the layer itself is invisible.
    // Without such a layer all cells are open and the path is the plain diagonal.
    load(orthogonal, 3, 3, {{"LayerForPathFind", {{{0, 0}, 1}, {{1, 0}, 1}, {{2, 1}, 1}, {{2, 2}, 1}}, "visible='0'"}});
    using Path = std::vector<CVector2<int>>;
    EXPECT_EQ(map.makePath({0, 0}, {2, 2}), (Path{{0, 0}, {1, 0}, {2, 1}, {2, 2}}));
    load(orthogonal, 3, 3, {});
    EXPECT_EQ(map.makePath({0, 0}, {2, 2}), (Path{{0, 0}, {1, 1}, {2, 2}}));
}

TEST(Paths, head_for_the_goal_and_prefer_what_was_seen_first) {
    using Path = std::vector<maps::Cell>;
    maps::PathGrid grid(6, 5);
    EXPECT_EQ(grid.path({0, 0}, {4, 1}), (Path{{0, 0}, {1, 1}, {2, 1}, {3, 1}, {4, 1}}));
    EXPECT_EQ(grid.path({2, 2}, {2, 2}), (Path{{2, 2}}));
    // Columns run from 0 to 5, so the goal lies outside and the path is empty.
    EXPECT_EQ(grid.path({0, 0}, {6, 0}), Path{});
    grid.setWalkable({1, 1}, false);
    // The way round (2,1) would be just as long, which makes this a check of the order in which
    // neighbours are tried.
    EXPECT_EQ(grid.path({1, 0}, {1, 2}), (Path{{1, 0}, {0, 1}, {1, 2}}));
    grid.setWalkable({0, 1}, false); // diagonals squeeze through
    grid.setWalkable({1, 0}, false);
    grid.setWalkable({1, 1}, true);
    EXPECT_EQ(grid.path({0, 0}, {1, 1}), (Path{{0, 0}, {1, 1}}));
    grid.setWalkable({1, 1}, false);
    // All three neighbours of the corner are closed now, so there is no way out.
    EXPECT_EQ(grid.path({0, 0}, {3, 3}), Path{});
    EXPECT_EQ(grid.path({3, 3}, {1, 1}), (Path{{3, 3}, {2, 2}, {1, 1}})); // a closed goal is reached
}
}
