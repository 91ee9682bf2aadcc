// What a film costs, and a crowded cutscene.
#include "canvas/files.h"
#include "canvas/format.h"
#include "canvas/pilot.h"
#include "devtools/gallery.h"
#include "paper.h"
#include "story/cinema_mode.h"
#include "story/layer_play_video.h"
#include "timing.h"
#include <filesystem>

using namespace canvas;

namespace {
void measureFilm(Pilot& pilot) {
    pilot.shot("/dev/null"); // from now on there is a renderer
    Paper paper;
    auto* film = app::scene()->add(build<vqLayerPlayVideo>());
    // Opening the film and drawing it once are timed together, as wall time.
    const double first = milliseconds([&] {
        film->initLayer("intro/intro_new_en.mp4", "", true);
        film->drawTree(paper, {}, false);
    });
    std::printf("%-34s %.1f ms\n", "the first picture, with the module", first);
    std::vector<double> all;
    // Two steps pass between pictures, outside the timer. Only drawing counts, and only this
    // thread's work, so decoding on another thread would not show.
    for (pilot.steps(2); !film->isEnd(); pilot.steps(2))
        all.push_back(worked([&] { film->drawTree(paper, {}, false); }));
    // Leaves the scene, so that the film isn't drawn along with the crowd that is measured next.
    film->leave();
    // tell reads the middle and the last entry, so it must not get an empty list, as from a film
    // that ends within the first two steps.
    if (!all.empty())
        tell("a picture, decoded and handed on", all);
}

void measureCrowd(Pilot& pilot) {
    std::string cuts = R"(<map center="85,66,105,66" scale="0.6,1.6" time="10"/>)";
    int column = 76;
    // The column grows before it is used: the ten walkers start at 78, 80 and so on up to 96, and
    // all head for 140.
    for (const int person : {0, 1, 3, 5, 6, 7, 8, 9, 12, 20})
        cuts +=
            formatText(R"(<object id="%d"><waypoint path="%d,70,140,70" speed="80"/></object>)", {person, column += 2});
    // The cutscene is written as a file because the request below names it only by its scene name,
    // without the ending.
    files::replaceSafely(files::writableFolder() + "crowd.xml", "<cinema><scene>" + cuts + "</scene></cinema>");
    g_storyRequests.cinema = {.isPending = true, .sceneName = "crowd"};
    pilot.steps(2);
    Paper paper;
    std::vector<double> all;
    for (int step = 0; step < 590; ++step)
        all.push_back(worked([&] {
            pilot.steps(1);
            app::scene()->drawTree(paper, {}, false);
        }));
    tell("a step with ten walkers and a zoom", all);
}
}

int main(int argc, char** argv) {
    Pilot pilot([] { return build<Scene>(); }, Pilot::headless({1280, 720}));
    files::setPackage(std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack"));
    app::show(devtools::galleryPage("Town with everybody"));
    pilot.steps(2);
    measureFilm(pilot);
    measureCrowd(pilot);
}
