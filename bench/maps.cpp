// A town of its full size: how long it takes to load, to fill with pictures, to step and draw, to find a way through.
#include "canvas/files.h"
#include "canvas/machine.h"
#include "canvas/paint.h"
#include "canvas/pilot.h"
#include "canvas/textures.h"
#include "engine/lib.h"
#include "gamedata/town.h"
#include "maps/map_data.h"
#include "maps/window_map.h"
#include <filesystem>

using namespace canvas;

namespace {

constexpr int side = 200, layers = 100, tiles = 17000;

double median(int rounds, const std::function<void()>& work) {
    std::vector<double> all;
    for (int i = 0; i < rounds; ++i) {
        const auto start = std::chrono::steady_clock::now();
        work();
        all.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::sort(all.begin(), all.end());
    return all[all.size() / 2];
}

void report(const char* what, double ms, double allowed) {
    std::printf("%-58s %8.2f ms  (at most %g)\n", what, ms, allowed);
}

// `filled` of its cells hold a tile; the rest of the numbers has to be read all the same.
std::string town(int filled) {
    std::string text = "<map orientation='isometric' width='200' height='200' tilewidth='64' tileheight='32'><tileset "
                       "firstgid='1' name='t' "
                       "tilewidth='64' tileheight='64'><image source='tiles.png' width='512' height='256'/></tileset>";
    for (int layer = 0; layer < layers; ++layer) {
        text += "<layer name='Layer_" + std::to_string(layer) + "'><data encoding='csv'>\n";
        const int step = std::max(1, side * side * layers / filled);
        for (int cell = 0; cell < side * side; ++cell)
            text += (cell + layer) % step == 0 ? std::to_string(1 + cell % 30) + "," : "0,";
        text.back() = '\n';
        text += "</data></layer>";
    }
    return text + "</map>";
}

class CountingPainter : public Painter { // does all but send to the graphics chip
public:
    CountingPainter() { m_view = {0, 0, app::window().x, app::window().y}; }
    void quads(const Texture&, std::span<const Vertex> corners, Shade) override {
        for (const Vertex& corner : corners)
            m_sent.push_back(place()(corner.at));
    }
    void pushClip(const Rect&) override {}
    void popClip() override {}
    void pushWarp(std::function<Vec2(Vec2)>) override {}
    void popWarp() override {}
    size_t take() { return std::exchange(m_sent, {}).size() / 4; }

private:
    std::vector<Vec2> m_sent;
};

void measureReading(vqMapData& map) {
    const auto load = [&](const char* file) {
        map.clear();
        map.loadMapDataFromFile(file);
        map.initPathMap();
        map.mergeLayers();
    };
    files::replaceSafely("full.tmx", town(side * side * layers));
    files::replaceSafely("town.tmx", town(tiles));
    report("200 x 200 x 100 cells, all of them filled, are read", median(5, [&] { load("full.tmx"); }), 400);
    report("the same with 17,000 tiles", median(5, [&] { load("town.tmx"); }), 400);
}

void measureShowing(vqMapData& map) {
    vqWindowMap* view = nullptr;
    const double creating = median(5, [&] {
        if (view)
            view->leave();
        view = app::scene()->add(build<vqWindowMap>());
        map.createTmxMap(*view, [](auto&) { return true; });
    });
    report("17,000 pictures are made", creating, 100);

    auto content = build<Node>();
    content->setSize({12800, 6400});
    view->initMap(content, -1);
    std::vector<Node*> people;
    for (int i = 0; i < 50; ++i)
        people.push_back(view->add(Picture::load("map/tiles.png"), 75536 + i * 100));
    CountingPainter painter;
    size_t drawn = 0;
    int round = 0;
    const auto step = [&](bool moves) {
        ++round;
        for (size_t i = 0; i < people.size(); ++i)
            people[i]->setZ(int(75536 + (i * 7919 + size_t(round) * 104729) % 6500000));
        if (moves)
            view->setPosition(view->position() + Vec2{round % 2 ? 1.f : -1.f, 0});
        Machine::the().step();
        Machine::the().draw(painter);
        drawn = painter.take();
    };
    view->setScale(0.36f);
    view->centerMap({6400, 3200});
    step(false);
    report("a step with 50 people who change their place in the order", median(300, [&] { step(false); }), 2);
    report("the same while the map is dragged", median(300, [&] { step(true); }), 2);
    std::printf("%-58s %8zu\n", "pictures in view", drawn);
}

void measureWays(const vqMapData& map) {
    maps::PathGrid closed(side, side);
    for (const maps::Cell wall : {maps::Cell{198, 198}, {198, 199}, {199, 198}})
        closed.setWalkable(wall, false);
    report("the whole town is searched for a way that isn't there",
           median(100,
                  [&] {
                      closed.path({0, 0}, {199, 199});
                  }),
           2);
    report("a way across the town", median(100, [&] { map.makePath({0, 0}, {199, 199}); }), 2);
}
}

int main() {
    Pilot pilot([] { return build<Scene>(); }, Pilot::headless({1920, 1080}));
    vqLib lib;
    vqGameDataDecoManager decos;
    const std::string folder = files::writableFolder();
    files::setPackage(folder);
    std::filesystem::create_directory(folder + "map");
    const std::vector<uint32_t> white(512 * 256, ~0u);
    encodePicture(folder + "map/tiles.png", 512, 256, white.data());

    vqMapData map;
    measureReading(map);
    measureShowing(map);
    measureWays(map);
}
