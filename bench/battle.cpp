// What a battle of 100 against 100 costs in each step.
#include "battle/object/default_object.h"
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "devtools/battle_ground.h"
#include "devtools/gallery.h"
#include "paper.h"
#include <filesystem>

using namespace battle;
using namespace canvas;

namespace {

// Nobody falls. `gap` is how many columns lie between the two sides.
void lineUp(devtools::BattleGround& ground, int gap) {
    // Unit indices for the two sides; nth % 4 below deals them out in turn, so each side is an
    // even mix of its four kinds.
    constexpr int people[] = {1001, 1002, 1003, 1005}, works[] = {11001, 11002, 11003, 11006};
    ground.sweep();
    for (int i = 0; i < 200; ++i) {
        // Even i goes to faction 0 and odd i to faction 1, a hundred each. A column takes six
        // units before depth moves on, and after 18 it starts over: i = 41 gives nth 20, depth 0
        // and row 2, the place that nth 2 already has.
        const int faction = i % 2, nth = i / 2, depth = nth / 6 % 3;
        vqGameDataUnit unit =
            *vqGameDataUnitManager::the().getCommonGameDataByIndex((faction ? works : people)[nth % 4]);
        unit.stat.setValue(0, 1000000);
        unit.stat.setValue(vqGameDataStat::WorkHp, 0);
        if (gap > 0)
            unit.stat.setValue(vqGameDataStat::MoveSpeed, 0);
        // The sides mirror each other: faction 0 fills columns 2, 1, 0 and faction 1 counts
        // upwards from 3 + gap. With a gap of 6 the front columns are 2 and 9.
        ground.add(unit, faction, faction ? 3 + gap + depth : 2 - depth, nth % 6);
    }
}

void measure(Pilot& pilot, const char* what) {
    constexpr int frames = 600;
    pilot.steps(180);
    Paper painter;
    std::vector<double> steps, drawings;
    // Reserved before the counter is read, so that growing these two vectors adds nothing to the
    // allocations reported.
    steps.reserve(frames);
    drawings.reserve(frames);
    const long before = allocations;
    for (int i = 0; i < frames; ++i) {
        steps.push_back(milliseconds([&] { pilot.steps(1); }));
        drawings.push_back(milliseconds([&] { app::scene()->drawTree(painter, {}, false); }));
    }
    std::ranges::sort(steps);
    std::ranges::sort(drawings);
    // Allocations cover stepping and drawing together, and whole-number division rounds them down:
    // 599 over 600 frames prints 0.
    std::printf("%-22s a step %.2f ms (nine of ten below %.2f), its drawing %.2f ms, %ld allocations a step\n", what,
                steps[frames / 2], steps[frames * 9 / 10], drawings[frames / 2], (allocations - before) / frames);
}
}

int main(int argc, char** argv) {
    Pilot pilot([] { return build<Scene>(); }, Pilot::headless({1280, 720}));
    files::setPackage(std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack"));
    devtools::startGame();
    auto& ground = *devtools::BattleGround::make(*app::scene(), devtools::BattleGround::End::Never);
    lineUp(ground, 6);
    measure(pilot, "searching, out of reach");
    lineUp(ground, 0);
    measure(pilot, "fighting");
}
