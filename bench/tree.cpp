// What the tree costs by itself, without a renderer: a still town of 20,000 siblings with 1,500 in view.
#include "canvas/machine.h"
#include "canvas/picture.h"
#include "paper.h"

using namespace canvas;

namespace {

template<class Work> double microseconds(int times, const Work& work) { // the median of many
    std::vector<double> spent;
    for (int i = 0; i < times; ++i) {
        spent.push_back(milliseconds(work) * 1000);
    }
    std::nth_element(spent.begin(), spent.begin() + times / 2, spent.end());
    return spent[size_t(times) / 2];
}
}

int main() {
    Machine& machine = Machine::the();
    Options options;
    options.startMs = 1;
    machine.begin(options, [] { return build<Scene>(); });
    {
        const uint32_t white[64 * 64] = {};
        const Ptr<Texture> texture = textures::make("tile", 64, 64, white);
        auto* town = app::scene()->add(build<Node>());
        std::vector<Picture*> tiles;
        for (int i = 0; i < 20'000; ++i) { // 200 x 100 tiles, 1,500 of them in the window
            tiles.push_back(town->add(Picture::cut(texture, {0, 0, 64, 64}), 1000 + i));
            tiles.back()->setPosition({float(i % 200) * 24.8f, float(i / 200) * 24.8f});
        }
        Paper paper;
        const auto frame = [&] {
            machine.step();
            machine.draw(paper);
        };
        frame();
        paper.used = 0;
        frame();
        const long before = allocations;
        frame();
        const long used = allocations - before;
        const size_t seen = paper.used / 4;
        std::printf("a still step with %zu of %zu nodes in view: %.0f us, %ld allocations\n", seen, tiles.size(),
                    microseconds(500, frame), used);
        size_t next = 0;
        std::printf("a new z among them: %.2f us\n", microseconds(2000, [&] {
                        next = (next + 7919) % tiles.size();
                        tiles[next]->setZ(int(1000 + (next * 31) % tiles.size()));
                    }));
        town->setPosition({5, 5});
        std::printf("a step in which all of them move: %.0f us\n", microseconds(200, [&] {
                        town->setPosition(town->position() + Vec2{0.01f, 0});
                        frame();
                    }));
        town->setVisible(false);
        std::printf("the same, hidden: %.1f us\n", microseconds(500, frame));
    }
    machine.end();
}
