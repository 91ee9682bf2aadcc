// The gallery's pages of everything that moves on bones.
#include "canvas/menu.h"
#include "canvas/picture.h"
#include "canvas/skeleton.h"
#include "canvas/text.h"
#include "devtools/gallery.h"

namespace devtools {
using namespace canvas;
namespace {

constexpr Rgb ink{92, 64, 51};

Text* word(Node& page, const std::string& text, Vec2 at, float size) {
    auto* label = page.add(Text::of(text, {.size = size}));
    label->setColor(ink);
    label->setPosition(at);
    return label;
}

const GalleryPage people{
    "People", [](Node& page) {
        const Vec2 room = page.size();
        auto* grass = page.add(build<ColorLayer>(Rgb{191, 233, 160}, uint8_t(255)));
        grass->setSize({room.x, room.y * 0.42f});
        std::vector<Skeleton*> cast;
        const char* names[] = {"Chr_001", "Chr_007", "Chr_004", "Chr_002", "Chr_005", "Chr_006", "Chr_027"};
        for (size_t i = 0; i < std::size(names); ++i) {
            const std::string file = "res/spine_data/" + std::string(names[i]);
            auto* person = page.add(Skeleton::load(file + ".json", file + ".atlas"));
            person->setScale(room.x / 7 / 460);
            person->setPosition({room.x * (float(i) + 0.5f) / 7, room.y * 0.3f});
            person->play("Idle_Front", true);
            cast.push_back(person);
        }
        auto* menu = page.add(build<Menu>());
        menu->setPosition({});
        const auto add = [&](const std::string& text, int number, std::function<void()> clicked) {
            auto label = Text::of(text, {.size = 20});
            label->setColor(ink);
            auto* button = menu->add(build<Button>(label, nullptr, nullptr, [=](Button&) { clicked(); }), number);
            button->setAnchor({0, 0.5f});
            button->setPosition({30 + float(number % 6) * room.x / 6, room.y * 0.21f - float(number / 6) * 40});
        };
        int number = 0;
        for (const std::string& state : cast[0]->animations())
            add(state, number++, [=] {
                for (Skeleton* person : cast)
                    person->play(state, true);
            });
        add("Other clothes", number, [=] {
            for (Skeleton* person : cast) {
                const auto skins = person->skins();
                const auto worn = std::ranges::find(skins, person->skin());
                const size_t next = worn == skins.end() ? 1 : size_t(worn - skins.begin()) + 1;
                person->setSkin(skins[next % skins.size()]);
            }
        });
    }};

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
        const Vec2 cell = page.size() * Vec2{1.f / columns, float(columns) / std::size(shows)};
        for (size_t i = 0; i < std::size(shows); ++i) {
            const Shown& show = shows[i];
            const Vec2 at{(float(i % columns) + 0.5f) * cell.x, page.size().y - (float(i / columns) + 0.5f) * cell.y};
            auto* figure =
                page.add(Skeleton::load("res/" + std::string(show.file) + ".json", "res/spine_fx/Images_FX.atlas"), 1);
            figure->setPosition(at + Vec2{0, 10});
            figure->setScale(show.scale);
            figure->play(show.state, true);
            word(page, show.state, at - Vec2{0, cell.y / 2 - 12}, 15);
        }
    }};
}
}
