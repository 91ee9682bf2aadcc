// What the things around a board cost: the side panels at rest, and a clear with thirty moves left.
#include "app/running_game.h"
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "engine/screen_metrics.h"
#include "framework/game.h"
#include "framework/tutorial.h"
#include "gamedata/string_table.h"
#include "paper.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/board/board.h"
#include "puzzle/screens/layer_puzzle_left_ui.h"
#include "puzzle/view/layer_puzzle.h"
#include <ctime>
#include <filesystem>

using namespace canvas;

namespace {
constexpr int stage = 1063; // two goals and both items

// The clock of the thread stands still while the thread sleeps or waits, and work done by other
// threads is not in it either.
double busyMs() { // our own work: without the waits for the disk, which each save has
    timespec now;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

void measurePanels() {
    constexpr int steps = 10000;
    // Relies on the panels being the first child of the puzzle layer. The layer still owns them;
    // this pointer is only borrowed.
    Node* panels = vqLayerPuzzle::the().children().front().get();
    const long before = allocations;
    const double took = milliseconds([&] {
        // The panels are updated directly and not through the pilot, so nothing else in the scene
        // adds to the time or the allocations.
        for (int i = 0; i < steps; ++i)
            panels->update(stepSeconds);
    });
    std::printf("panels at rest   %.5f ms a step, %ld allocations\n", took / steps, allocations - before);
}

void measureClear(Pilot& pilot) {
    Paper painter;
    const auto frame = [&] {
        const double before = busyMs();
        pilot.steps(1);
        canvas::app::scene()->drawTree(painter, {}, false);
        return busyMs() - before;
    };
    puzzle::Board& board = vqLayerPuzzle::the().board();
    board.progress.movesLeft = 30;
    // Setting what is done to what is required meets all goals at once, without playing; the board
    // then finds out by itself in the frames below.
    board.progress.done = board.progress.required;
    double first = 0;
    // Each round overwrites the value, so what stays is the frame in which the board became over.
    // If it was over already, no frame is made and the value stays 0.
    while (!board.isOver)
        first = frame();
    std::vector<double> all(12 * 60); // until the result stands
    // Calls frame() once for each of the 720 entries, in order. The lambda is copied, but holds
    // references, so it still moves the same pilot and draws on the same painter.
    std::ranges::generate(all, frame);
    std::ranges::sort(all);
    // Once sorted, entry 360 is the median, entry 712 has 99 of 100 below it, and the last is the
    // worst.
    std::printf(
        "a clear          first frame %.2f ms, with its saves; then median %.3f, 99 of 100 below %.2f, worst %.2f\n",
        first, all[all.size() / 2], all[all.size() * 99 / 100], all.back());
}
}

int main(int argc, char** argv) {
    Options options = Pilot::headless({1280, 720});
    options.package = std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack");
    Pilot pilot({}, options);
    ::app::RunningGame running;
    files::setSearchPaths({"res/", "res/spine_data/", "res/spine_ui/", "res/spine_fx/"});
    vqGame::the().init();
    vqStringManager::the().init();
    initAppSizeInfo();
    // Joined to the flags already set, so that those stay as they are.
    vqSave::the().setShowDebugFlag(vqSave::the().getShowDebugFlag() | lesson::NoneAtAll);
    vqSave::the().initGame();
    for (int run = 0; run < 2; ++run) { // the second finds the figures read
        // The assignment stores the stage as the player's current one and hands the same number to
        // startStage, so the two cannot differ.
        vqGame::the().startStage(player().currentStage = stage);
        // These steps let the new board come to rest; otherwise the panels would not be measured
        // at rest.
        pilot.steps(300);
        measurePanels();
        measureClear(pilot);
    }
}
