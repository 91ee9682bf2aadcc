// How long a returning player waits: from the last logo to the title and to the town, and from scene to scene.
// Without a display: SDL_VIDEODRIVER=offscreen bench-start [PACK [online]]
#include "app/running_game.h"
#include "canvas/pilot.h"
#include "engine/state_manager.h"
#include "framework/tutorial.h"
#include "net/protocol.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include <chrono>
#include <filesystem>

namespace {
using Clock = std::chrono::steady_clock;
// 3600 steps, which is a minute at 60 steps a second.
constexpr int patienceSteps = 60 * 60;

double worked() { // by this thread; a busy machine doesn't change it much
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}
double ms(Clock::time_point since) { return std::chrono::duration<double, std::milli>(Clock::now() - since).count(); }

// Asks done before every step, so it is called once more than there are steps. Conditions that
// count their own calls rely on that.
void measure(canvas::Pilot& pilot, const char* what, const std::function<bool()>& done) {
    const auto start = Clock::now();
    double longest = 0, most = 0;
    for (int steps = 0; !done(); ++steps) {
        // Gives up when the game has ended or the patience is used up, as a condition that never
        // holds would otherwise keep the loop running forever.
        if (pilot.ended() || steps == patienceSteps) {
            std::fprintf(stderr, "%s: never got there. Without a display set SDL_VIDEODRIVER=offscreen.\n", what);
            std::exit(1);
        }
        const auto step = Clock::now();
        const double before = worked();
        pilot.steps(1); // and the picture of it
        // Wall time for the frame, next to this thread's own work: what lies between them was
        // spent waiting or on other threads.
        longest = std::max(longest, ms(step));
        most = std::max(most, worked() - before);
    }
    std::printf("%-30s %6.0f ms, the longest frame %4.0f ms, %4.0f ms of it work\n", what, ms(start), longest, most);
}
}

int main(int argc, char** argv) {
    canvas::Options options;
    options.package = std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack");
    options.writable = std::filesystem::temp_directory_path() / "lumo-bench-start";
    // Whatever an aborted run left behind must go, or its save would be the one that is loaded.
    std::filesystem::remove_all(options.writable);
    std::filesystem::create_directories(options.writable);
    // Declared before the pilot, because the pilot's function fills it, and so that it outlives
    // the pilot.
    std::unique_ptr<app::RunningGame> game;
    canvas::Pilot pilot(
        [&] {
            // Offline unless a second argument is given, whatever its word is.
            game = std::make_unique<app::RunningGame>(net::ServerChoice{.offline = argc < 3});
            // This makes the new, empty save that of a returning player: intro and privacy are
            // done, and the guest login is chosen before the first scene is made.
            player().isSeeIntro = player().isCheckedPrivacyPolice = true;
            vqSave::the().setShowDebugFlag(lesson::NoneAtAll);
            vqSave::the().saveGame(true);
            vqSave::the().setCurrentLoginType(net::GuestLogin);
            return game->firstScene();
        },
        options);
    const auto in = [](const char* state) { return [=] { return vqStateManager::the().getCurrentState() == state; }; };
    // False at n = 0 and true at n = 1, so exactly one step is measured. With 10 below it is ten
    // steps.
    measure(pilot, "first picture", [n = 0]() mutable { return n++ == 1; });
    measure(pilot, "two logos", [&] { return pilot.showing("Loading 0/4") != nullptr; });
    measure(pilot, "title to town", in("st_game"));
    measure(pilot, "the town's first pictures", [n = 0]() mutable { return n++ == 10; });
    // The call itself falls between two measurements. Only the steps that follow until the state
    // changes are timed.
    vqGame::the().startStage(1001);
    measure(pilot, "to a stage", in("st_stage"));
    measure(pilot, "its first pictures", [n = 0]() mutable { return n++ == 10; });
    std::filesystem::remove_all(options.writable);
}
