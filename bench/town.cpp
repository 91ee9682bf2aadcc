// What the living town costs: until it stands, in each step of a whole day, drawn at night, and after a long time.
#include "canvas/files.h"
#include "canvas/pilot.h"
#include "canvas/window.h"
#include "devtools/gallery.h"
#include "framework/game.h"
#include "framework/scenes/state_game.h"
#include "framework/tutorial.h"
#include "paper.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "script/game_script_manager.h"
#include "timing.h"
#include "town/game_map.h"
#include <GLES2/gl2.h>
#include <filesystem>

using namespace canvas;

namespace {
constexpr int stepsOfADay = 630 * 60;

vqGameScriptManager& scripts() { return vqGameScriptManager::the(); }

void enterTown() {
    app::scene()->clear();
    vqSave::the().setShowDebugFlag(vqSave::the().getShowDebugFlag() | lesson::NoneAtAll);
    app::scene()->add(build<vqLayerGame>())->initGame();
}

void fillUpToForty() { // with doubles of the first ones: "00" has the row of "0"
    scripts().runCommand(R"(
        for k = 1, 40 - #People do
            NpcSetWaypointBySpeed("0" .. CAST[k].id, ("70,70,140,70,"):rep(8) .. "70,70", 40 + k, "f", "idle")
        end
        local arrived = arrived_waypoint
        function arrived_waypoint(...) script_ran() arrived(...) end)");
}

void measureDay(Pilot& pilot) {
    bool scriptRan = false;
    scripts().getLuaState()->define("script_ran", [&](script::Arguments) { return scriptRan = true, std::nullopt; });
    fillUpToForty();
    std::vector<double> plain, withMinute;
    plain.reserve(stepsOfADay);
    withMinute.reserve(stepsOfADay);
    long allocating = 0, allocatingPictures = 0, saving = 0, afterStep = 0;
    Paper paper;
    const Task step = [&] {
        pilot.steps(1);
        afterStep = allocations;
        app::scene()->drawTree(paper, {}, false);
    };
    for (int i = 0; i < stepsOfADay; ++i) {
        const int minute = player().currentDate.minute;
        const int64_t saved = vqSave::the().getLastSaveGameMs();
        const long before = allocations;
        scriptRan = false;
        const double took = worked(step);
        if (saved != vqSave::the().getLastSaveGameMs()) {
            ++saving;
            continue;
        }
        const bool isNewMinute = minute != player().currentDate.minute;
        allocating += !isNewMinute && !scriptRan && afterStep != before;
        allocatingPictures += !isNewMinute && !scriptRan && allocations != afterStep;
        (isNewMinute ? withMinute : plain).push_back(took);
    }
    tell("a step with 40 people", plain);
    tell("with the minute's script", withMinute);
    std::printf("%-34s %ld of %zu\n", "steps without script that allocate", allocating, plain.size());
    std::printf("%-34s %ld, for a sign that is new\n", "  pictures after them that do", allocatingPictures);
    std::printf("%-34s %ld\n", "  not counted: steps that save", saving);
}

void measureNight(Pilot& pilot) {
    scripts().runCommand("Clock.now = at(20, 30)");
    vqGameMap& town = *vqGame::the().getCurrentGameMap();
    town.applyScale(town.getMinScale());
    town.centerMap(vqGameMap::standingPlace({98, 66}));
    pilot.steps(70);
    pilot.shot("/dev/null");
    const Task frame = [&] {
        pilot.steps(1);
        window::draw();
        glFinish();
    };
    std::vector<double> waited, ours, all;
    for (int i = 0; i < 100; ++i) {
        waited.push_back(milliseconds(frame));
        ours.push_back(worked(frame));
        all.push_back(worked(frame, CLOCK_PROCESS_CPUTIME_ID));
    }
    tell("a whole frame, zoomed out, at night", waited);
    tell("  the work of the game's thread", ours);
    tell("  with the renderer's threads", all);
    std::printf("%-34s %d\n", "its draw calls", window::drawCalls());
}

void tellSize(Pilot& pilot, const char* when) {
    scripts().runCommand("collectgarbage()");
    std::printf("%-34s %zu nodes, %zu KB of Lua\n", when, pilot.liveNodes(), scripts().getLuaState()->memory() >> 10);
}

void measureGrowth(Pilot& pilot) {
    for (int visit = 1; visit <= 50; ++visit) {
        enterTown();
        pilot.steps(2);
        if (visit == 1 || visit == 50)
            tellSize(pilot, visit == 1 ? "at the first visit" : "at the fiftieth");
    }
    scripts().runCommand("SetGameTimeScale(0.1)");
    for (int day = 1; day <= 30; ++day) {
        pilot.steps(stepsOfADay / 10);
        if (day == 2 || day == 30)
            tellSize(pilot, day == 2 ? "after two days" : "after thirty");
    }
}
}

int main(int argc, char** argv) {
    Pilot pilot([] { return build<Scene>(); }, Pilot::headless({1280, 720}));
    files::setPackage(std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack"));
    app::show(devtools::galleryPage("Town with everybody"));
    pilot.steps(2);
    std::vector<double> starts;
    for (int i = 0; i < 10; ++i)
        starts.push_back(worked(enterTown));
    tell("the town stands with its people", starts);
    measureDay(pilot);
    enterTown();
    measureNight(pilot);
    measureGrowth(pilot);
}
