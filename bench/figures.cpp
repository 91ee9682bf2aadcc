// What figures of bones cost: a resting board, a crowd in view, and a blast over the whole board.
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "canvas/skeleton.h"
#include "canvas/window.h"
#include "paper.h"
#include <filesystem>

using namespace canvas;

namespace {

void measure(Pilot& pilot, const char* what) {
    Paper painter;
    const auto frames = [&](int count) {
        for (int i = 0; i < count; ++i) {
            pilot.steps(1);
            app::scene()->drawTree(painter, {}, false);
        }
    };
    // Three frames go by untimed, so that what happens only when figures first appear stays out of
    // the result.
    frames(3);
    // Set back after those frames, since the painter has been counting from the first one.
    painter.used = 0;
    const long before = allocations;
    constexpr int count = 12; // a blast lasts no longer
    const double took = milliseconds([&] { frames(count); });
    // Read before the shot, whose own allocations do not belong to the frames.
    const long made = allocations - before;
    // The painter does not render, so one real picture is made to give window::drawCalls()
    // something to count. The picture itself is thrown away.
    pilot.shot("/dev/null");
    // Four corners make a picture: 14,400 corners over 12 frames are 300 pictures a frame.
    std::printf("%-46s %.3f ms a frame, %zu pictures, %d draw calls, %ld allocations\n", what, took / count,
                painter.used / 4 / count, window::drawCalls(), made);
    app::scene()->clear();
}

// The scene owns the figure; the returned pointer lets callers hide it or change its speed, and is
// valid until the scene is cleared.
Skeleton* show(Name file, Name atlas, Name state, Vec2 at, float scale) {
    auto* figure = app::scene()->add(Skeleton::load(file, atlas));
    figure->setPosition(at);
    figure->setScale(scale);
    figure->play(state, true);
    return figure;
}
}

int main(int argc, char** argv) {
    Pilot pilot([] { return build<Scene>(); });
    files::setPackage(std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack"));
    files::setSearchPaths({"res/", "res/spine_data/", "res/spine_fx/", "res/spine_block/"});

    // The hidden ones stand at the same twenty places as the visible ones, so the scene shows what
    // figures cost that are there but not seen.
    for (int i = 0; i < 360; ++i)
        show("Chr_001.json", "Chr_001.atlas", "Idle_Front2", {float(i % 20) * 60, 100}, 0.17f)->setVisible(i < 20);
    measure(pilot, "360 people on a board, 340 hidden");

    const char* cast[] = {"Chr_001", "Chr_002", "Chr_004", "Chr_005", "Chr_006", "Chr_007"};
    // Ten of each person, twelve to a row: i = 37 is Chr_005 in column 1 and row 3, at 160, 410.
    for (int i = 0; i < 60; ++i) {
        const std::string name = cast[i / 10];
        show(name + ".json", name + ".atlas", "Walk_Front", {float(i % 12) * 100 + 60, float(i / 12) * 130 + 20},
             0.175f);
    }
    measure(pilot, "60 people walk in view");

    // Thirteen columns by eleven rows. For example, i = 20 takes P_Basic_3 and stands in column 7
    // of row 1, at 710, 100. Together with the seven bombs below that makes the 150 effects.
    for (int i = 0; i < 143; ++i)
        show("P_Basic_" + std::to_string(i % 6 + 1) + "_a_fx.json", "Images_FX.atlas", "Break",
             {float(i % 13) * 90 + 80, float(i / 13) * 60 + 40}, 0.6f)
            ->track()
            ->speed = 2.1f;
    for (int i = 0; i < 7; ++i)
        show("ST_Bomb.json", "Images_FX.atlas", "ST_Bomb", {float(i) * 160 + 80, 360}, 0.6f);
    measure(pilot, "150 effects of a blast over the whole board");
}
