/*
 * Checks how map layers look once they are pictures in a scene. A test loads a map, puts a tileset
 * picture on disk and lets the map create its nodes; after that it changes weather, opening or
 * selection through the map and reads colour, children and bounds from those nodes. The picture
 * has to be written before the nodes are created. The layers stay linked to their nodes, so a
 * change to a layer shows at once.
 */
#include "canvas/textures.h"
#include "gamedata/town.h"
#include "support/maps_fixture.h"
#include <filesystem>

using canvas::Rgb, canvas::Vec2;

namespace {

class MapsShown : public Maps {
protected:
    // Writes a plain white picture and makes the writable folder the package, so that the map
    // finds it there. Call it before the map creates its nodes.
    void drawTiles() { // the tileset's picture
        const std::string folder = canvas::files::writableFolder();
        std::filesystem::create_directory(folder + "map");
        canvas::files::setPackage(folder);
        const std::vector<uint32_t> white(128 * 64, ~0u);
        ASSERT_TRUE(canvas::encodePicture(folder + "map/tiles.png", 128, 64, white.data()));
    }
};

TEST_F(MapsShown, weather_tints_tiles_and_lights_lamps) {
    load(orthogonal, 4, 4, {{"Street", {{{1, 1}, 4}, {{2, 2}, 1 | tiled::mirroredX}}, ""}});
    drawTiles();
    auto scene = canvas::build<canvas::Scene>();
    map.createTmxMap(*scene, [](auto&) { return true; });
    ASSERT_EQ(scene->children().size(), 2u);
    auto* lamp = scene->children()[0].get();
    EXPECT_EQ(lamp->position(), (Vec2{64, 64}));
    EXPECT_TRUE(dynamic_cast<canvas::Picture&>(*scene->children()[1]).flipX());
    vqMapLayer& street = map.getMapLayerRefByName("Street");
    street.setWeatherMode(12); // the lowest bit counts: evening
    // 12 is 8 + 4, so its lowest bit is 4, and a plain 4 counts as the same weather. In the same
    // way 6 is 4 + 2 and counts as 2, the day.
    EXPECT_EQ(lamp->color(), (Rgb{102, 97, 44}));
    EXPECT_EQ(lamp->children().size(), 1u);
    EXPECT_FLOAT_EQ(street.getThisLayerCharacterColor().r, 0.48f);
    // Whitened from outside to see whether the next call paints. It does not, since the mode is
    // unchanged; -1 makes the layer forget its mode, and then 4 paints again.
    lamp->setColor({});
    street.setWeatherMode(4); // the same
    EXPECT_EQ(lamp->color(), Rgb{});
    street.setWeatherMode(-1);
    street.setWeatherMode(4);
    EXPECT_EQ(lamp->color(), (Rgb{102, 97, 44}));
    street.setWeatherMode(6);
    EXPECT_EQ(lamp->color(), Rgb{});
    EXPECT_TRUE(lamp->children().empty());
    street.setWeatherMode(8, 16);
    street.updateWeather(16);
    street.setWeatherMode(2, 16); // the day comes little by little …
    street.updateWeather(8);
    // Halfway through 16, red is halfway from the night's 33 to the day's 255: 33 + 111 = 144.
    EXPECT_EQ(lamp->color().r, 144);
    street.setWeatherMode(2); // … unless somebody wants it now
    EXPECT_EQ(lamp->color(), Rgb{});

    street.showOpening(0.5f);
    // A closed house has 0.4 of its light, 102 of 255. Half open it is 102 + 76.5, cut to 178.
    EXPECT_EQ(lamp->color().r, 178);
    street.setOpen(false);
    EXPECT_EQ(lamp->color().r, 102);
    street.setWeatherMode(8); // nobody lights a closed house
    // The night's colour (33,60,101) times 0.4. The closed house is tinted by the new weather, but
    // getWeatherMode() still gives 2.
    EXPECT_EQ(lamp->color(), (Rgb{13, 24, 40}));
    EXPECT_TRUE(lamp->children().empty());
    EXPECT_EQ(street.getWeatherMode(), 2);
    street.setOpen(true);
    EXPECT_EQ(lamp->color(), (Rgb{33, 60, 101})); // not the day at which it was closed
    EXPECT_EQ(lamp->children().size(), 1u);
    street.setWeatherMode(4);
    street.setOpen(true);
    EXPECT_EQ(lamp->color(), (Rgb{102, 97, 44})); // an open one keeps its weather
    scene = nullptr;
    // The layer outlives its nodes, so a change after the scene is gone must not reach for them.
    street.setOpen(true); // the pictures are gone
    EXPECT_EQ(getCurrentWeatherMode(8), 1);
    EXPECT_EQ(getCurrentWeatherMode(9), 2);
    EXPECT_EQ(getCurrentWeatherMode(24), 0);
}

TEST_F(MapsShown, the_sheet_of_decorations_says_what_is_hidden_closed_and_lit) {
    write("deco", "index,deco_id,map_layer_id,building_set_id,map_layer_type_1,deco_type,set_id,level,variation,"
                  "default_invisible\nBEGIN\n"
                  "1,Hall,Centre,hall,Office,decoration,1,-1,-1,\n2,Cafe,Corner,cafe,Wall,decoration,2,-1,-1,\n"
                  "3,Flag,Corner,,Ground,decoration,3,-1,-1,1\n4,Cafe,Corner,cafe,Wall,decoration,2,1,0,\nEND\n");
    vqGameDataDecoManager::the().init();
    load(orthogonal, 3, 3, {{"Hall", {{{0, 0}, 1}}, ""}, {"Cafe", {{{0, 0}, 1}}, ""}, {"Flag", {{{0, 0}, 1}}, ""}},
         {{"Hall", 1, ""}, {"Cafe", 2, ""}, {"Flag", 3, ""}});
    drawTiles();
    auto scene = canvas::build<canvas::Scene>();
    map.createTmxMap(*scene, [](const std::string& building) { return building == "hall"; });
    // Goes by the order in which the tiles were created, so the three numbers stand for Hall, Cafe
    // and Flag.
    const auto look = [&] { // light or dark, with a sign when hidden
        std::string text;
        for (auto& tile : scene->children())
            text += (tile->visible() ? "" : "-") + std::to_string(tile->color().r) + " ";
        return text;
    };
    // The callback opens only "hall", so Cafe is dark. Flag has no building and stays light, but
    // its row hides it.
    EXPECT_EQ(look(), "255 102 -255 ");
    map.disableCloudLayerExcept("cafe");
    EXPECT_EQ(look(), "102 255 -102 ");
    map.updateCloudLayer("hall", true);
    // 2 + 4 selects the types of Hall and Cafe. Flag is of type Ground and keeps its 102.
    map.setWeatherModeByLayerType(WEATHER_MODE_NIGHT, 2 + 4, false);
    EXPECT_EQ(look(), "33 33 -102 ");
    // With true as the last argument the layer id is the exception: Hall in "Centre" turns to day,
    // while the two in "Corner" stay as they were.
    map.setWeatherModeByLayerId(WEATHER_MODE_DAYTIME, "Corner", true);
    EXPECT_EQ(look(), "255 33 -102 ");
    EXPECT_EQ(map.getMapLayerByDecoLayerId("Corner").name, "Cafe");
    EXPECT_EQ(log, ""); // layers of other levels are not missed
}

TEST_F(MapsShown, a_chosen_tile_jumps_about_its_middle) {
    load(orthogonal, 2, 2, {{"A", {{{0, 1}, 1}}, ""}});
    drawTiles();
    canvas::Node* scene = canvas::app::scene();
    // A scene may still be there from elsewhere; otherwise one is shown, and a step is taken
    // before it is asked for.
    if (!scene) {
        canvas::app::show(canvas::build<canvas::Scene>());
        pilot.steps(1);
        scene = canvas::app::scene();
    }
    map.createLayer(map.getMapLayerRefByName("A"), *scene);
    canvas::Node* tile = scene->children()[0].get();
    const canvas::Rect before = tile->bounds();
    // The second round shows that the jump leaves no trace: the tile starts from the same bounds
    // and returns to them. The check right after the call catches a shift at the moment the jump
    // begins.
    for (int round = 0; round < 2; ++round) {
        map.getMapLayerRefByName("A").showSelectEffectToLayerTiles();
        EXPECT_EQ(tile->bounds(), before);
        pilot.steps(9);
        EXPECT_GT(tile->scale().x, 1.01f);
        pilot.steps(15);
        EXPECT_EQ(tile->bounds(), before);
    }
}
}
