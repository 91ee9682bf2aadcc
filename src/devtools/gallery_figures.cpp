// The gallery's pages of everything that moves on bones.
#include "canvas/files.h"
#include "canvas/format.h"
#include "canvas/picture.h"
#include "canvas/skeleton.h"
#include "devtools/gallery.h"

namespace devtools {
using namespace canvas;
namespace {

std::vector<Skeleton*> addEverybody(Node& page) {
    // There are 33 places for 40 numbers, which is enough only while at least seven numbers have
    // no file; a 34th figure would start a row below the others.
    constexpr int columns = 11, rows = 3, lastNumber = 40;
    // The lowest 60 units stay free for the line of buttons and the label at height 24.
    const Vec2 cell = Vec2{page.size().x / columns, (page.size().y - 60) / rows};
    std::vector<Skeleton*> cast;
    for (int number = 1; number <= lastNumber; ++number) {
        const std::string file = formatText("res/spine_data/Chr_%03d", {number});
        if (files::fullPath(file + ".json").empty())
            continue;
        // Counted by the figures found, not by the file number, so a missing file leaves no gap in
        // the rows.
        const int place = int(cast.size());
        // The page owns the figure; the list only keeps a bare pointer for the buttons to use.
        Skeleton* person = cast.emplace_back(page.add(Skeleton::load(file + ".json", file + ".atlas")));
        person->setScale(cell.y / 900);
        person->setPosition(
            {(float(place % columns) + 0.5f) * cell.x, 60 + float(rows - 1 - place / columns) * cell.y});
        person->play("Idle_Front", true);
    }
    return cast;
}

// The name that stands so many places after the present one, round and round.
std::string beside(const std::vector<std::string>& names, const std::string& present, int places) {
    // With five names, stepping back from the first gives (0 - 1 + 5) % 5 = 4, the last; without
    // the added count the result would be negative. A name that is not found counts as standing at
    // the end, so one step forward gives the second name. The list must not be empty, because its
    // size is the divisor.
    const int at = int(std::ranges::find(names, present) - names.begin()), count = int(names.size());
    return names[size_t((at + places + count) % count)];
}

void showPeople(Node& page) {
    const std::vector<Skeleton*> cast = addEverybody(page);
    Text* shown = write(page, "Idle_Front", {page.size().x * 0.3f, 24}, 24);
    // Copies the list and the label's pointer, because the buttons call this long after showPeople
    // has returned. The label's text is itself the record of the present animation.
    const auto turn = [=](int places) {
        shown->setText(beside(cast[0]->animations(), shown->text(), places));
        // The names come from the first figure alone, so the others may lack one and then fall
        // back to standing idle.
        for (Skeleton* person : cast)
            person->play(person->has(shown->text()) ? shown->text() : "Idle_Front", true);
    };
    // Each figure steps on from its own present skin through its own list, so they need not have
    // the same clothes or the same number of them.
    const auto dress = [=] {
        for (Skeleton* person : cast)
            person->setSkin(beside(person->skins(), person->skin(), 1));
    };
    auto* menu = page.add(build<Menu>());
    menu->setPosition({});
    // This one may capture by reference, since it is called only while showPeople is still
    // running.
    const auto add = [&](const char* text, int number, float across, std::function<void()> clicked) {
        menu->add(wordButton(text, std::move(clicked)), number)->setPosition({page.size().x * across, 24});
    };
    add("< Before", 0, 0.1f, [=] { turn(-1); });
    add("Next >", 1, 0.5f, [=] { turn(1); });
    add("Other clothes", 2, 0.8f, dress);
}

const GalleryPage people{"People", showPeople};

struct Shown {
    const char *file, *state;
    float scale = 1;
};

constexpr Shown shows[] = {
    {"spine_block/P_Rocket", "Rocket_Idle"},
    {"spine_block/P_Rocket", "Rocket_Ready"},
    {"spine_block/P_Rocket_Plus", "Rocket_Plus_Idle"},
    {"spine_block/P_Popcorn", "Pop_Idle"},
    {"spine_block/P_Popcorn", "Pop_Ready"},
    {"spine_fx/ST_Idle", "ST_Idle"},
    {"spine_fx/ST_Idle", "ST_Ready"},
    {"spine_fx/MBall_Idle", "MBall_Idle"},
    {"spine_fx/MBall_Idle", "MBall_Ready", 0.6f},
    {"spine_fx/P_Basic_1_a_fx", "Break"},
    {"spine_fx/P_Basic_3_a_fx", "Break"},
    {"spine_fx/P_Basic_5_a_fx", "Break"},
    {"spine_fx/1_Move", "1_Move"},
    {"spine_fx/Synthesis", "Synthesis"},
    {"spine_fx/Particle_Boom", "Particle_Boom"},
    {"spine_fx/Popcorn_Bomb", "Popcorn_Bomb"},
    {"spine_fx/Popcorn_Explode", "Popcorn_Explode"},
    {"spine_fx/ST_Bomb", "ST_Bomb", 0.3f},
    {"spine_fx/ST_Tile", "ST_Tile"},
    {"spine_fx/MBall_Active", "MBall_Active", 0.6f},
    {"spine_fx/MB_Active", "MB_Cup_Active"},
    {"spine_fx/MB_Block_Explode", "MB_Mouse_Explode"},
    {"spine_fx/MB_BigBomb", "MB_BigBomb", 0.16f},
    {"spine_fx/Box_3", "Box_3"},
    {"spine_fx/Particle_01", "Particle_01", 0.7f},
    {"spine_fx/Electricity", "Electricity", 0.6f},
    {"spine_fx/2_Select", "2_Select"},
    {"spine_fx/5_Direction", "5_Direction"},
};

const GalleryPage effects{
    "Special pieces and blasts", [](Node& page) {
        constexpr int columns = 7;
        // The 28 entries give four full rows, each 7 / 28 of the page high. This counts on a
        // multiple of seven: with 29 entries, a fifth row would fall below the page.
        const Vec2 cell = page.size() * Vec2{1.f / columns, float(columns) / std::size(shows)};
        for (size_t i = 0; i < std::size(shows); ++i) {
            const Shown& show = shows[i];
            // Rows are counted from the top, so entry 8 is in the second column of the second row.
            const Vec2 at{(float(i % columns) + 0.5f) * cell.x, page.size().y - (float(i / columns) + 0.5f) * cell.y};
            // The figures' data lie in two folders, but they all take their pictures from the one
            // atlas.
            auto* figure =
                page.add(Skeleton::load("res/" + std::string(show.file) + ".json", "res/spine_fx/Images_FX.atlas"), 1);
            figure->setPosition(at + Vec2{0, 10});
            figure->setScale(show.scale);
            figure->play(show.state, true);
            write(page, show.state, at - Vec2{0, cell.y / 2 - 12}, 15);
        }
    }};
}
}
