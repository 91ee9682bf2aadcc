#include "tiled/file.h"
#include <gtest/gtest.h>

namespace {
// Packed by zlib.
const std::string twoTiles = "eJxjZGBo4GJgYAAAArgAjA==";                  // 01 00 00 80 0a 00 00 00
const std::string thousandTiles = "eJztwTENAAAAw6DUv+nJ2AMUAAAA8DYwlg+h"; // 01 everywhere

std::string layer(std::string name, std::string cells, std::string more = "") {
    return "<layer name=\"" + name + "\" width=\"2\" height=\"1\"" + more + "><data encoding=\"csv\">" + cells +
           "</data></layer>";
}

struct Opened {
    std::vector<std::string> complaints;
    std::map<std::string, std::string> files;
    std::optional<tiled::File> file;

    explicit Opened(std::string inside, std::string size = "width=\"2\" height=\"1\"",
                    std::map<std::string, std::string> beside = {})
        : files(std::move(beside)) {
        auto read = [this](const std::string& name) {
            return files.contains(name) ? std::optional(files[name]) : std::nullopt;
        };
        file = tiled::File::parse("<?xml version=\"1.0\"?><map orientation=\"isometric\" " + size + ">" + inside +
                                      "</map>",
                                  {"test.tmx", read, [this](const std::string& line) { complaints.push_back(line); }});
    }
};
}

TEST(TiledFile, numbersLayersByWhatIsReadAndWhatIsWanted) {
    Opened open(
        layer("A", "1,0") + layer("B", "0,2", " visible=\"0\"") + layer("_TEST_x", "1,1") +
        "<objectgroup name=\"O\"><object gid=\"2147483650\" x=\"3.7\" y=\"4\"/><object x=\"1\"/></objectgroup>" +
        layer("C", "3,\n4,\n"));
    const tiled::Map all = open.file->read();
    ASSERT_EQ(all.layers.size(), 2u);
    EXPECT_EQ(all.layers[0].index, 0);
    EXPECT_EQ(all.layers[1].index, 3);
    EXPECT_EQ(all.layers[1].cells, (std::vector<tiled::Gid>{3, 4}));
    ASSERT_EQ(all.objectLayers.size(), 1u);
    EXPECT_EQ(all.objectLayers[0].index, 2);
    ASSERT_EQ(all.objectLayers[0].objects.size(), 1u);
    EXPECT_EQ(all.objectLayers[0].objects[0].x, 3);

    const tiled::Map one = open.file->read({"C", {}});
    ASSERT_EQ(one.layers.size(), 1u);
    EXPECT_EQ(one.layers[0].index, 3);

    const tiled::Map wanted = open.file->read({"", {"C", "B"}});
    ASSERT_EQ(wanted.layers.size(), 2u);
    EXPECT_EQ(wanted.layers[0].index, 1);
    EXPECT_EQ(wanted.layers[0].wanted, 1);
    EXPECT_FALSE(wanted.layers[0].isVisible);
    EXPECT_EQ(wanted.layers[1].index, 3);
    EXPECT_TRUE(wanted.objectLayers.empty());
    EXPECT_EQ(open.file->cells("_TEST_x").size(), 2u);
    EXPECT_TRUE(open.complaints.empty());
}

TEST(TiledFile, readsTurnedTilesFromBothForms) {
    const std::string set = "<tileset firstgid=\"1\" name=\"t\" tilewidth=\"32\" tileheight=\"32\" spacing=\"2\" "
                            "margin=\"1\"><image source=\"a/t.png\" width=\"256\" height=\"64\"/>"
                            "<tile id=\"4\"><properties><property name=\"k\" value=\"1\"/>"
                            "<property name=\"k\" value=\"2\"/></properties></tile></tileset>";
    Opened open("<tileset firstgid=\"1\" source=\"t.tsx\"/>" + layer("csv", "2147483649,10") +
                    "<layer name=\"packed\"><data encoding=\"base64\" compression=\"zlib\">\n  " + twoTiles +
                    "\n</data></layer>",
                "width=\"2\" height=\"1\"", {{"t.tsx", set}});
    const tiled::Map map = open.file->read();
    EXPECT_TRUE(open.complaints.empty());
    ASSERT_EQ(map.layers.size(), 2u);
    EXPECT_EQ(map.layers[0].cells, map.layers[1].cells);
    const tiled::Tile turned = map.tile(map.layers[1].at(0, 0));
    ASSERT_TRUE(turned);
    EXPECT_TRUE(turned.isMirroredX && !turned.isMirroredY && !turned.isTransposed);
    EXPECT_FALSE(map.tile(2147483649u, tiled::Look::Exact));
    EXPECT_FALSE(map.tile(0));
    EXPECT_FALSE(map.tile(17));
    const tiled::Tile ten = map.tile(10);
    EXPECT_EQ(std::tuple(ten.column, ten.row, ten.localIndex), std::tuple(1, 1, 9));
    EXPECT_EQ(ten.tileset->image, "a/t");
    EXPECT_EQ(ten.tileset->rect(3, 2), (tiled::Rect{103, 69, 32, 32}));
    EXPECT_EQ(map.tile(5).property("k"), "1");
}

TEST(TiledFile, tilesetsWithoutASizedPictureGoByTheirCounts) {
    const std::string set = "<tileset firstgid=\"5\" name=\"s\" tilewidth=\"32\" tileheight=\"32\" ";
    for (const std::string& inside : {set + "tilecount=\"16\" columns=\"8\"/>",
                                      set + "tilecount=\"16\" columns=\"8\"><image source=\"x.png\"/></tileset>",
                                      set + "><image source=\"x.png\" width=\"256\" height=\"64\"/></tileset>"}) {
        Opened open(inside, "width=\"1\" height=\"1\"", {});
        const tiled::Map map = open.file->read();
        ASSERT_EQ(map.tilesets.size(), 1u) << inside;
        EXPECT_TRUE(map.tilesets[0].holds(20)) << inside;
        EXPECT_FALSE(map.tilesets[0].holds(21)) << inside;
    }
}

TEST(TiledFile, brokenMapsGiveALineAndWhatIsSound) {
    struct Case {
        std::string inside, size;
        std::vector<tiled::Gid> cells;
    };
    const std::string sound = "width=\"2\" height=\"1\"";
    const Case cases[] = {
        {layer("L", "7"), sound, {7, 0}},
        {layer("L", "7,8,9"), sound, {7, 8}},
        {layer("L", "x,8"), sound, {0, 8}},
        {layer("L", "99999999999999999999999,8"), sound, {0, 8}},
        {"<layer name=\"L\"/>", sound, {0, 0}},
        {"<layer name=\"L\"><data encoding=\"base64\" compression=\"gzip\">AAAA</data></layer>", sound, {0, 0}},
        {"<layer name=\"L\"><data encoding=\"base64\" compression=\"zlib\">!</data></layer>", sound, {0, 0}},
        {"<layer name=\"L\"><data encoding=\"base64\" compression=\"zlib\">" + thousandTiles + "</data></layer>",
         sound,
         {0x01010101, 0x01010101}},
        {layer("L", "7,8"), "width=\"-2\" height=\"1\"", {}},
        {layer("L", "7,8"), "width=\"2000000000\" height=\"2000000000\"", {}},
        {"<tileset firstgid=\"1\" source=\"me\"/>" + layer("L", "7,8"), sound, {7, 8}},
        {layer("L", "7,8"), sound + " tilewidth=\"2000000000\"", {7, 8}},
        {"<tileset firstgid=\"1\" tilewidth=\"1\" spacing=\"2000000000\"/>" + layer("L", "7,8"), sound, {7, 8}},
    };
    for (const Case& c : cases) {
        Opened open(c.inside, c.size, {{"me", "<tileset source=\"me\"/>"}});
        const tiled::Map map = open.file->read();
        ASSERT_EQ(map.layers.size(), 1u) << c.inside;
        EXPECT_EQ(map.layers[0].cells, c.cells) << c.inside;
        EXPECT_FALSE(open.complaints.empty()) << c.inside;
    }
    EXPECT_FALSE(tiled::File::parse("<map>", {}));
    EXPECT_FALSE(tiled::File::parse("<other/>", {}));
}
