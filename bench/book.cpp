// What a tab of sixty living portraits costs: to build, to scroll, to change. Our own work, but for the last line.
#include "canvas/files.h"
#include "canvas/format.h"
#include "canvas/picture.h"
#include "canvas/pilot.h"
#include "collection/window_character_book.h"
#include "devtools/gallery.h"
#include "gamedata/collection.h"
#include "gamedata/units.h"
#include "paper.h"
#include <filesystem>

using namespace canvas;

namespace {
constexpr int cards = 60, changes = 50, frames = 600;

void listSixtyPeople() {
    const std::vector<int> people = vqGameDataUnitManager::the().getProfileSelectableUnitIndexList();
    std::string sheet =
        "index,type,id,sort_order,open_string_id,open_episode,icon_list,icon_main,icon_list_disable\nBEGIN\n";
    // The number i serves as index and as sort order, and the modulo starts the people over when
    // there are fewer than sixty. The icon columns stay empty.
    for (int i = 0; i < cards; ++i)
        sheet += formatText("%d,character,%d,%d,,-1,,,\n", {i, people[size_t(i) % people.size()], i});
    // The sheet is put in place first, and init() then has the collection manager set itself up
    // with it.
    files::replaceSafely("kq - collection.csv", sheet + "END\n");
    vqGameDataCollectionManager::the().init();
}

// Knows its clips, as the renderer does, and counts the figures that it is handed.
struct ClippingPaper : Paper {
    // Adds one for each call whose texture name contains "Chr_", so it counts calls: a figure
    // handed over in two calls would count twice.
    void quads(const Texture& texture, std::span<const Vertex> corners, Shade shade) override {
        figures += texture.name().find("Chr_") != std::string::npos;
        Paper::quads(texture, corners, shade);
    }
    // The old view goes on the stack and the overlap with the new clip takes its place, so a
    // nested clip can only narrow the view, never widen it.
    void pushClip(const Rect& world) override { outer.push_back(std::exchange(m_view, m_view.common(world))); }
    // Needs a matching pushClip before it, as it takes the last entry without checking for one.
    void popClip() override {
        m_view = outer.back();
        outer.pop_back();
    }
    std::vector<Rect> outer;
    int figures = 0;
};

void scroll(Pilot& pilot) {
    ClippingPaper paper;
    double time = 0;
    for (int i = 0; i < frames; ++i)
        time += milliseconds([&] {
            // A hundred frames make one drag: press at y = 300, move 4 further each frame down to
            // 696, let go. So 600 frames are six drags, and whatever the list does after letting
            // go runs into the next press.
            if (i % 100 == 0)
                pilot.down({1000, 300});
            pilot.move({1000, 300 + float(i % 100) * 4});
            if (i % 100 == 99)
                pilot.up();
            pilot.steps(1);
            app::scene()->drawTree(paper, {}, false);
        });
    // The 1.0 comes first to make the division a fractional one; otherwise the mean would lose its
    // decimals.
    std::printf("scrolling: %.3f ms a frame, %.1f of %d figures drawn\n", time / frames, 1.0 * paper.figures / frames,
                cards);
}
}

int main(int argc, char** argv) {
    Options options = Pilot::headless({1920, 1080});
    options.package = std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack");
    Pilot pilot([] { return build<Scene>(); }, options);
    devtools::startGame();
    listSixtyPeople();

    vqWindowCharacterBook* book = nullptr;
    std::printf("the first time: %.1f ms\n",
                milliseconds([&] { book = openWindow<vqWindowCharacterBook>(app::scene()); }));
    pilot.steps(1);
    // Counted after one step with the window open, so that the difference printed below shows only
    // what the changes left.
    const size_t nodes = pilot.liveNodes();
    const double time = milliseconds([&] {
        for (int i = 0; i < changes; ++i) {
            // The same tab is chosen again each time, so the cards are replaced by equal ones and
            // the number of nodes should end where it began.
            book->selectSubMenu(vqGameDataCollection::Character);
            pilot.steps(1);
        }
    });
    std::printf("again: %.1f ms; %zu nodes left behind by %d changes\n", time / changes, pilot.liveNodes() - nodes,
                changes);
    scroll(pilot);

    const auto picture = [&] { return milliseconds([&] { pilot.shot(files::writableFolder() + "book.png"); }); };
    book->selectSubMenu(vqGameDataCollection::Webtoon);
    picture(); // the renderer starts, and gets the book's own pictures
    book->selectSubMenu(vqGameDataCollection::Character);
    // This shot is the first to need the portraits, and the one after it finds them loaded.
    // Drawing and writing the picture are in both, so the subtraction leaves the loading.
    const double first = picture();
    std::printf("the renderer gets the people in sight, once: %.0f ms\n", first - picture());
}
