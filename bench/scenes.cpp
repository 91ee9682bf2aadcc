// Draws the same scenes as the bare programs it is compared with, but with real nodes:
//   bench-scenes board | sprites COUNT SIZE | alt COUNT SIZE
// The environment sets WARMUP and FRAMES. Prints the median frame time.
#include "canvas/machine.h"
#include "canvas/picture.h"
#include "canvas/window.h"
#include <chrono>

using namespace canvas;

namespace {

constexpr int width = 960, height = 640, side = 512, cellSide = 64;

Ptr<Texture> atlas() { // 64 soft discs
    std::vector<uint32_t> pixels;
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            const uint32_t cell = uint32_t(y / cellSide * 8 + x / cellSide);
            const float dx = float(x % cellSide) - 31.5f, dy = float(y % cellSide) - 31.5f;
            const float alpha = std::clamp((30 - std::hypot(dx, dy)) / 2, 0.f, 1.f);
            pixels.push_back(uint32_t(255 * alpha) << 24 | cell * 53 % 256 << 16 | cell * 91 % 256 << 8 |
                             cell * 37 % 256);
        }
    return textures::make("atlas", side, side, pixels);
}

struct Arena {
    Node& scene;
    Ptr<Texture> textures[2] = {atlas(), atlas()};
    std::vector<Picture*> pictures;

    void put(size_t index, int x, int y, int w, int h, int cell, int texture = 0) {
        if (index == pictures.size()) {
            const Rect pixels{float(cell % 8 * cellSide), float(cell / 8 * cellSide), cellSide, cellSide};
            pictures.push_back(scene.add(Picture::cut(textures[texture], pixels)));
            pictures.back()->setAnchor({0, 0});
            pictures.back()->setSize({float(w), float(h)});
        }
        pictures[index]->setPosition({float(x), float(height - y - h)});
    }

    void board(int frame) {
        size_t n = 0;
        put(n++, 0, 0, width, height, 0);
        for (int i = 0; i < 81; i++)
            put(n++, 192 + i % 9 * 64, 32 + i / 9 * 64, 64, 64, 1);
        for (int i = 0; i < 81; i++)
            put(n++, 194 + i % 9 * 64, 34 + i / 9 * 64 + frame % 8, 60, 60, 2 + i % 6);
        for (int i = 0; i < 40; i++)
            put(n++, i % 2 * 900 + 10, i / 2 * 32, 32, 32, 8 + i % 8);
        for (int i = 0; i < 200; i++)
            put(n++, 8 + i % 70 * 13, 4 + i / 70 * 18, 12, 16, 16 + i % 40);
    }

    void sprites(int frame, int count, int size, bool alternate) {
        for (int i = 0; i < count; i++)
            put(size_t(i), (i * 73 + frame * 3) % (width - size), (i * 151 + frame * 2) % (height - size), size, size,
                i % 64, alternate ? i % 2 : 0);
    }
};

int setting(const char* name, int otherwise) { return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise; }
}

int main(int argc, char** argv) {
    const std::string scene = argc > 1 ? argv[1] : "board";
    const int count = argc > 2 ? std::atoi(argv[2]) : 0, size = argc > 3 ? std::atoi(argv[3]) : 0;
    const int warmup = setting("WARMUP", 60), frames = std::max(1, setting("FRAMES", 600));
    setenv("vblank_mode", "0", 1); // Mesa doesn't wait for the display then
    if (!window::open("bench", {width, height}, window::Place::Screen))
        return 1;
    Options options;
    options.window = {width, height};
    Machine& machine = Machine::the();
    machine.begin(options, [] { return build<Scene>(); });
    {
        Arena arena{*app::scene(), {atlas(), atlas()}, {}};
        std::vector<double> times;
        auto last = std::chrono::steady_clock::now();
        for (int frame = 0; frame < warmup + frames; ++frame) {
            if (scene == "board")
                arena.board(frame);
            else
                arena.sprites(frame, count, size, scene == "alt");
            window::pump();
            machine.step();
            window::draw();
            window::present();
            const auto now = std::chrono::steady_clock::now();
            if (frame >= warmup)
                times.push_back(std::chrono::duration<double, std::milli>(now - last).count());
            last = now;
        }
        std::sort(times.begin(), times.end());
        const auto at = [&](size_t percent) { return times[times.size() * percent / 100]; };
        std::printf("%-7s %-8s n=%-6d size=%-3d median=%.2f p95=%.2f p99=%.2f ms  draws=%d\n", "lumo", scene.c_str(),
                    count, size, at(50), at(95), at(99), window::drawCalls());
    }
    machine.end();
    window::close();
}
