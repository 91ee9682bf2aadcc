// What a stage costs on the screen: until it stands, at rest, falling, and when the whole board bursts.
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "canvas/window.h"
#include "paper.h"
#include "platform/back_end.h"
#include "puzzle/board/player/moves.h"
#include "puzzle/view/layer_puzzle.h"
#include <GLES2/gl2.h>
#include <filesystem>

using namespace canvas;

namespace {
// Calls play before each frame and outside the timer, then times one step together with drawing
// the tree into a Paper, which stands in for the renderer.
void measure(
    Pilot& pilot, const char* what, int frames, const std::function<void()>& play = [] {}) {
    Paper painter;
    // The count spans the whole loop, so it includes what play allocates, and it is a total for
    // all frames, not one a frame. It is read again before the shot, whose own allocations stay
    // out.
    const long before = allocations;
    double all = 0, worst = 0;
    for (int i = 0; i < frames; ++i) {
        play();
        const double took = milliseconds([&] {
            pilot.steps(1);
            app::scene()->drawTree(painter, {}, false);
        });
        all += took;
        worst = std::max(worst, took);
    }
    const long made = allocations - before;
    // The loop drew only into the Paper. This draws the scene for the window, and the draw calls
    // printed next are read after it.
    pilot.shot("/dev/null");
    std::printf("%-30s %.3f ms a frame, worst %.3f, %zu pictures, %d draw calls, %ld allocations\n", what, all / frames,
                worst, painter.used / 4 / size_t(frames), window::drawCalls(), made);
}

// With the renderer, until the last pixel stands.
void measurePictures(Pilot& pilot, const char* what, int frames) {
    std::vector<double> all;
    for (int i = 0; i < frames; ++i)
        all.push_back(milliseconds([&] {
            pilot.steps(1);
            // Without glFinish the time would cover only the handing over of the commands, not the
            // drawing itself.
            window::draw();
            glFinish();
        }));
    std::sort(all.begin(), all.end());
    std::printf("%-30s %.1f ms a whole frame, worst %.1f\n", what, all[all.size() / 2], all.back());
}

// The stage is a copy, so the caller's stays as it was. The limit is set before start() and is
// high enough for the moves made here.
vqLayerPuzzle* open(const char* map, puzzle::Stage stage = {}) {
    stage.progress.moveLimit = 999;
    stage.progress.start();
    return app::scene()->add(build<vqLayerPuzzle>(stage, map, 1));
}

void burstAll(vqLayerPuzzle& layer) { // two mirror balls are dragged into each other
    puzzle::Board& board = layer.board();
    board.put({6, 5}, puzzle::Block::MirrorBall);
    board.put({7, 5}, puzzle::Block::MirrorBall);
    puzzle::press(board, {6, 5});
    puzzle::drag(board, 1, 0);
    puzzle::release(board, {7, 5});
}

// Every obstacle on one board, at rest and under each skill.
void measureSkills(Pilot& pilot) {
    // Indexed by the same number as characterOf, so the names must keep its order and be at least
    // characterCount many.
    constexpr const char* names[] = {"rush", "cross", "ice", "hit", "catch", "fight"};
    for (int number = 0; number < puzzle::characterCount; ++number) {
        app::scene()->clear();
        puzzle::Board& board =
            open("crowd", {.progress = {}, .character = puzzle::characterOf(number), .hasSkills = true})->board();
        // The new board gets 60 steps to settle, so that its building up isn't measured as rest or
        // as a skill.
        pilot.steps(60);
        if (!number)
            measure(pilot, "every obstacle, at rest", 120);
        // Filled once for each character, whereas fireSkill is called ahead of each of the 300
        // frames.
        board.gauge = puzzle::fullGauge;
        measure(pilot, names[number], 300, [&] {
            puzzle::fireSkill(board);
            // Rest is asked anew for each Helper, so once one of them sets the board moving, the
            // others wait for a later frame.
            for (const puzzle::Spot at : board.spots())
                if (board[at].block == puzzle::Block::Helper && board.isAtRest())
                    puzzle::make(board, {at, at});
        });
    }
}
}

int main(int argc, char** argv) {
    Pilot pilot([] { return build<Scene>(); }, Pilot::headless({1280, 720}));
    files::setPackage(std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack"));
    files::setSearchPaths({"res/"});
    const auto device = platform::makeDevice();
    // The first round also pays for whatever is loaded only once. The second shows what remains
    // after that. Clearing and the step after it stay outside the timer.
    for (const char* when : {"the first stage", "the next one"}) {
        app::scene()->clear();
        pilot.steps(1);
        std::printf("%-30s stands after %.1f ms\n", when, milliseconds([] { open("pairs"); }));
    }
    // The layer of the second round, which stays in the scene until measureSkills clears it. The
    // reference must not be used after that.
    vqLayerPuzzle& layer = *vqLayerPuzzle::ifAny();
    measure(pilot, "at rest", 120);
    for (const char* when : {"the whole board bursts", "once more"}) {
        burstAll(layer);
        // These steps aren't measured: the burst is told from frames 111 to 170, the fall from the
        // 60 after them. The wait for the end of the turn lets the next burst begin on a settled
        // board.
        pilot.steps(110);
        measure(pilot, when, 60);
        measure(pilot, "and falls", 60);
        pilot.until([&] { return layer.board().isTurnOver(); });
    }
    measurePictures(pilot, "at rest, drawn", 120);
    burstAll(layer);
    measurePictures(pilot, "the whole board bursts, drawn", 300);
    measureSkills(pilot);
}
