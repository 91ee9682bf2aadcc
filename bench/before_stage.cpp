// What the popup before a stage costs: until it stands, until its carousel stands, and while nothing changes. Our own
// work, without a renderer.
#include "canvas/pilot.h"
#include "devtools/gallery.h"
#include "framework/kit/window_common.h"
#include "paper.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "puzzle/start/sheet.h"
#include <filesystem>

using namespace canvas;

int main(int argc, char** argv) {
    Options options = Pilot::headless({1920, 1080});
    options.package = std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack");
    Pilot pilot([] { return build<Scene>(); }, options);
    devtools::startGame();
    // The clock is read once around all 6,000 steps and the total divided, as a single idle step
    // would be too short to time well.
    const auto idle = [&] {
        constexpr int steps = 6000;
        return milliseconds([&] { pilot.steps(steps); }) / steps;
    };
    for (const char* round : {"the first time", "again"}) {
        // Clearing makes the new popup the first child of the scene, which the lookup by front()
        // below relies on.
        app::scene()->clear();
        const double opening =
            milliseconds([] { framework::ListedWindow::all().at("start: boost and streak")(app::scene()); });
        std::printf("%-14s the popup    %.2f ms, then %.4f ms a step\n", round, opening, idle());
        // A cast to a reference throws if the first child is another kind of window, so a wrong
        // popup ends the run instead of giving false times.
        auto& popup = dynamic_cast<vqGameUiPuzzleStartPopup&>(*app::scene()->children().front());
        const double choosing = milliseconds([&] { popup.menuCallback(prestage::OpenChoice); });
        std::printf("%-14s the carousel %.2f ms, then %.4f ms a step\n", round, choosing, idle());
    }
}
