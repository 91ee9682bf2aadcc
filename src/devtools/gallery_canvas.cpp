// The gallery's pages of the 2D layer itself. Their pictures are drawn here, so that they need no files.
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "devtools/gallery.h"

namespace devtools {
using namespace canvas;
namespace {

// A square picture whose colour at each place comes from a function of -1..1.
template<class Color> Ptr<Texture> drawn(Name name, int side, const Color& color) {
    // Filled row by row from the top, side * side values in all, which is the order handed on to
    // textures::make together with the two sides.
    std::vector<uint32_t> pixels;
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            // Each colour is taken at the middle of its pixel, and y is turned over because rows
            // run downwards while places run upwards. With side 96, x = 0 and y = 0 give (0.5,
            // 95.5) / 48 - 1, about (-0.99, 0.99), the upper left corner.
            const Rgba c = color(Vec2{float(x) + 0.5f, float(side - y) - 0.5f} * (2 / float(side)) - Vec2{1, 1});
            // Red goes into the lowest byte and alpha into the highest. The parts are widened to
            // uint32_t before the shift, since an alpha of 128 or more shifted by 24 would not fit
            // a signed int.
            pixels.push_back(uint32_t(c.a) << 24 | uint32_t(c.b) << 16 | uint32_t(c.g) << 8 | c.r);
        }
    return textures::make(name, side, side, pixels);
}

// The clamp has to come before the cast, because a float outside the range of uint8_t has no
// defined conversion. The callers rely on it and pass parts below 0 or above 1. Fractions are
// dropped, so 0.5 becomes 127.
uint8_t byte(float part) { return uint8_t(std::clamp(part, 0.f, 1.f) * 255); }

// A glossy ball, with its light at the upper left.
Ptr<Picture> ball(Rgb color, int side = 96) {
    // Unlike board, each call computes its pixels anew, side * side of them, because the colour is
    // part of the picture. The colour function takes its values by copy.
    auto texture = drawn("ball", side, [=](Vec2 p) {
        // The light is 1.15 at its centre and falls by 0.45 for each unit of distance. The edge is
        // the distance to the rim in pixels, so alpha fades over a single pixel whatever the side:
        // with 96, a place at length 0.95 gives 0.01 * 48 = 0.48, about half covered.
        const float light = 1.15f - (p - Vec2{-0.35f, 0.4f}).length() * 0.45f,
                    edge = (0.96f - p.length()) * float(side) / 2;
        // The highlight is 0.8 at most, within about 0.06 of its centre, and is gone at 1 / 3.5,
        // about 0.29.
        const float shine = std::clamp(1 - (p - Vec2{-0.35f, 0.45f}).length() * 3.5f, 0.f, 0.8f);
        // Mixes the lit colour with white by the shine. With light 1 and shine 0.5, a channel of
        // 80 becomes 0.31 * 0.5 + 0.5, about 0.66. Sums above 1 are left to byte to cut.
        const auto part = [&](uint8_t c) { return byte(float(c) / 255 * light * (1 - shine) + shine); };
        return Rgba{part(color.r), part(color.g), part(color.b), byte(edge)};
    });
    // The cut is the whole texture, so the picture's size is the side that was asked for.
    return Picture::cut(texture, {0, 0, float(side), float(side)});
}

// A cream board with round corners and a darker rim; the middle third stretches.
Ptr<NineSlice> board(Vec2 size) {
    // Drawn at the first call and kept until the program ends. The boards can share it because
    // neither size nor tint is in the pixels; both are set on the slice.
    static const Ptr<Texture> texture = drawn("board", 72, [](Vec2 p) {
        // How far the place lies outside an inner square of half-width 0.45, on each axis. Inside
        // that square it is zero; beyond a corner both parts count, and the length of the two is
        // what makes the corner round.
        const Vec2 over{std::max(0.f, std::abs(p.x) - 0.45f), std::max(0.f, std::abs(p.y) - 0.45f)};
        // The depth below the outer edge in pixels, 36 being half the side of 72. It is 0 where
        // one axis reaches 0.98. The rim value is 0 down to a depth of 5 and 1 from a depth of 6,
        // which gives a dark border five pixels wide with a soft inner side.
        const float in = (0.53f - over.length()) * 36, rim = std::clamp(in - 5, 0.f, 1.f);
        // A rim value of 0 gives the brown (0.75, 0.5, 0.35), and 1 gives the cream (1, 0.96,
        // 0.87). The depth itself serves as alpha, so the outline is smooth over its first pixel.
        return Rgba{byte(0.75f + 0.25f * rim), byte(0.5f + 0.46f * rim), byte(0.35f + 0.52f * rim), byte(in)};
    });
    // The corners curve with a radius of 0.53 * 36, about 19 pixels. The insets of 24 hold the
    // whole curve, so stretching does not bend it; a larger radius above would need larger insets
    // here.
    auto slice = NineSlice::of(texture, {0, 0, 72, 72}, {24, 24, 24, 24});
    slice->setSize(size);
    return slice;
}

// A place by its share of the page.
Vec2 on(const Node& page, float x, float y) { return page.size() * Vec2{x, y}; }

const GalleryPage sprites{
    "Sprites", [](Node& page) {
        const Rgb colors[] = {{240, 90, 80}, {250, 180, 60}, {110, 190, 90}, {80, 150, 230}, {170, 110, 210}};
        for (int i = 0; i < 5; ++i) {
            // The five columns stand at 0.12, 0.31, 0.5, 0.69 and 0.88, evenly about the middle of
            // the page.
            const float x = 0.12f + 0.19f * float(i);
            auto* plain = page.add(ball(colors[i]));
            plain->setPosition(on(page, x, 0.8f));
            // The same ball as the plain one above it, with one property changed in the switch
            // below, so that the two can be compared.
            auto* changed = page.add(ball(colors[i]));
            changed->setPosition(on(page, x, 0.5f));
            auto* small = page.add(ball(colors[i]));
            small->setPosition(on(page, x, 0.2f));
            // From 0.25 to 1.25 in steps of a quarter, so the fourth ball has its own size and the
            // fifth is enlarged.
            small->setScale(0.25f + 0.25f * float(i));
            switch (i) {
            case 0:
                changed->setOpacity(120);
                write(page, "opacity", on(page, x, 0.36f));
                break;
            case 1:
                changed->setAngle(90);
                write(page, "turned", on(page, x, 0.36f));
                break;
            case 2:
                changed->setFlip(true, false);
                write(page, "flipped", on(page, x, 0.36f));
                break;
            case 3:
                changed->setColor({255, 160, 160});
                write(page, "tinted", on(page, x, 0.36f));
                break;
            case 4:
                // The picture is 96 by 96, so this widens it and flattens it at once, which a
                // single scale could not do.
                changed->setSize({150, 70});
                write(page, "stretched", on(page, x, 0.36f));
                break;
            }
        }
    }};

const GalleryPage nineSlices{"Nine-slices", [](Node& page) {
                                 // Each pair is a place as a share of the page, then a size. The
                                 // small sizes are the edge cases: 48 is exactly two corners of 24
                                 // with no middle left, and 20 is less than two corners need.
                                 const std::pair<Vec2, Vec2> boards[] = {
                                     {{0.27f, 0.6f}, {460, 300}}, {{0.62f, 0.75f}, {200, 72}},
                                     {{0.62f, 0.45f}, {72, 200}}, {{0.82f, 0.75f}, {48, 48}},
                                     {{0.82f, 0.55f}, {120, 20}}, {{0.82f, 0.4f}, {20, 120}}};
                                 for (auto [place, size] : boards)
                                     page.add(board(size))->setPosition(on(page, place.x, place.y));
                                 auto* turned = page.add(board({300, 60}));
                                 turned->setPosition(on(page, 0.27f, 0.14f));
                                 turned->setAngle(-5);
                                 turned->setColor({180, 220, 255});
                             }};

const GalleryPage labels{
    "Labels", [](Node& page) {
        const std::string_view texts[] = {"Sweet! 1,234 coins", "달콤한 마을 이야기", "おいしいパズルの町"};
        for (int i = 0; i < 3; ++i) {
            // The rows stand at 0.86, 0.73 and 0.6, each text once plain on the left and once with
            // an outline on the right.
            const float y = 0.86f - 0.13f * float(i);
            write(page, texts[i], on(page, 0.25f, y), 40);
            auto* edged = write(page, texts[i], on(page, 0.72f, y), 40);
            edged->setColor({255, 255, 255});
            edged->setOutline(4, {200, 90, 60});
        }
        const std::string_view long3[] = {"A long text breaks between its words, so that it stays in its box.",
                                          "긴 글은 상자 안에 머물도록 줄을 바꿉니다.",
                                          "長い文章は箱の中に収まるように改行されます。"};
        const Align aligns[] = {Align::Start, Align::Centre, Align::End};
        for (int i = 0; i < 3; ++i) {
            // The board and its text are put at the same place. The text's box of 290 by 130 is 40
            // less than the board each way, which leaves a margin of 20 on every side when both
            // are centred there.
            const Vec2 at = on(page, 0.18f + 0.32f * float(i), 0.3f);
            page.add(board({330, 170}))->setPosition(at);
            // One alignment serves for both directions, so the three texts sit at the start
            // corner, in the middle and at the end corner of their boxes.
            auto* label = page.add(Text::of(long3[i], {.size = 26, .box = {290, 130}, .h = aligns[i], .v = aligns[i]}));
            label->setColor(ink);
            label->setPosition(at);
        }
        auto* shadowed = write(page, "shadow", on(page, 0.2f, 0.07f), 34);
        // Y grows upwards, so the shadow falls to the lower right.
        shadowed->setShadow({2, -2}, {0, 0, 0, 110});
        write(page, "bold", on(page, 0.4f, 0.07f), 34)->setBold(true);
        write(page, "small words stay sharp: 0123456789", on(page, 0.7f, 0.07f), 16);
    }};

const GalleryPage buttons{
    "Clicks", [](Node& page) {
        // Made before the buttons, because their click functions keep this bare pointer. The page
        // owns the label as well as the menu with the buttons.
        auto* count = write(page, "not clicked yet", on(page, 0.5f, 0.25f), 30);
        auto* menu = page.add(build<Menu>());
        for (int i = 0; i < 3; ++i) {
            auto face = board({220, 90});
            auto* word = face->add(Text::of(i == 2 ? "disabled" : "press me", {.size = 30}));
            word->setColor(ink);
            // A child's place is counted from its parent's corner, so half the size is the middle:
            // (110, 45) on a face of 220 by 90.
            word->setPosition(face->size() * 0.5f);
            auto pressed = build<Node>(); // the same, a little smaller, about its middle
            pressed->setSize(face->size());
            // 0.88 of 220 by 90 is 193.6 by 79.2. The board sits inside a holder of the full size;
            // used alone as the pressed face, it would have other measures than the normal one.
            auto* inner = pressed->add(board(face->size() * 0.88f));
            inner->setPosition(face->size() * 0.5f);
            auto* again = inner->add(Text::of("press me", {.size = 26}));
            again->setColor(ink);
            again->setPosition(inner->size() * 0.5f);
            // The number given to add is the one that the click function reads back with z(), so
            // the middle button writes "clicked 1".
            auto* button =
                menu->add(build<Button>(face, pressed, nullptr,
                                        [count](Button& b) { count->setText("clicked " + std::to_string(b.z())); }),
                          i);
            // Half the window is taken off because places in this menu are counted from there. In
            // showPeople the menu is moved to {} first, and page places are used as they are.
            button->setPosition(on(page, 0.25f + 0.25f * float(i), 0.6f) - app::window() * 0.5f);
            if (i == 2) {
                button->setEnabled(false);
                button->setOpacity(120);
            }
        }
    }};

const GalleryPage gauges{"Gauges", [](Node& page) {
                             const float parts[] = {0, 12.5f, 50, 80, 100};
                             for (int i = 0; i < 5; ++i) {
                                 const float x = 0.12f + 0.19f * float(i);
                                 // Made anew for each column, since every gauge is a node of its
                                 // own with its own percentage.
                                 const std::pair<Ptr<Gauge>, float> all[] = {
                                     {Gauge::bar(ball({240, 90, 80}), {0, 0}, {1, 0}), 0.85f},
                                     {Gauge::bar(ball({250, 180, 60}), {0, 0}, {0, 1}), 0.63f},
                                     {Gauge::bar(ball({110, 190, 90}), {0, 1}, {0, 1}), 0.41f},
                                     {Gauge::ring(ball({80, 150, 230})), 0.19f}};
                                 for (auto& [gauge, y] : all) {
                                     // A faint white ball at the same place, added before the
                                     // gauge so that it lies behind and shows the part that is not
                                     // filled.
                                     auto* under = page.add(ball({255, 255, 255}));
                                     under->setPosition(on(page, x, y));
                                     under->setOpacity(90);
                                     gauge->setPercent(parts[i]);
                                     gauge->setPosition(on(page, x, y));
                                     // The array is const, so add gets a copy of the Ptr. The
                                     // array's own pointers go at the end of the round, when the
                                     // page already holds the gauge.
                                     page.add(gauge);
                                 }
                                 // The cast drops the fraction, so 12.5 is written as "12 %" while
                                 // the gauge itself is given 12.5.
                                 write(page, std::to_string(int(parts[i])) + " %", on(page, x, 0.05f));
                             }
                         }};

const GalleryPage clips{
    "Clips", [](Node& page) {
        // Both boxes get the same contents; the second is scaled to 0.8, and its region, given in
        // the box's own units, has to shrink along with them.
        for (int i = 0; i < 2; ++i) {
            auto* window = page.add(build<ClipBox>());
            window->setPosition(on(page, 0.1f + 0.5f * float(i), 0.25f));
            window->setRegion({0, 0, 360, 300});
            if (i == 1)
                window->setScale(0.8f);
            // The board is 60 larger than the region each way and centred on it, so 30 are cut off
            // on every side.
            window->add(board({420, 360}))->setPosition({180, 150});
            // Columns at 0, 120, 240 and 360 and rows at 0, 150 and 300 put ten of the balls on
            // the region's border. Only those at (120, 150) and (240, 150) lie wholly within it.
            for (int n = 0; n < 12; ++n)
                window->add(ball({80, 150, 230}))->setPosition({float(n % 4) * 120, float(n / 4) * 150});
            auto* inner = window->add(build<ClipBox>());
            // This region reaches from (240, 180) to (540, 480), but the outer one ends at (360,
            // 300). A square of 120 is common to both, and the red ball of 240 is centred on it at
            // (300, 240), so it fills that square.
            inner->setRegion({240, 180, 300, 300}); // cut by both
            inner->add(ball({240, 90, 80}, 240))->setPosition({300, 240});
        }
    }};

const GalleryPage ripples{
    "Ripple", [](Node& page) {
        auto* water = page.add(build<RippleNode>());
        // Twelve columns and eight rows are laid, but room is counted for fourteen and nine, which
        // leaves a margin. A page of 1400 by 900 gives a side of 100.
        const float side = std::min(page.size().x / 14, page.size().y / 9);
        for (int i = 0; i < 96; ++i) {
            auto* one = water->add(board({side, side}));
            // The offsets run from -5.5 to 5.5 and from -3.5 to 3.5 sides, which centres the grid
            // on the page.
            one->setPosition(page.size() * 0.5f + Vec2{float(i % 12) - 5.5f, float(i / 12) - 3.5f} * side);
            // A row has an even number of boards, so odd numbers fall in the same columns in every
            // row and the colours form upright stripes.
            one->setColor(i % 2 ? Rgb{255, 220, 200} : Rgb{200, 230, 255});
        }
        water->ripple(page.size() * 0.5f, 1.8f);
        // The timer belongs to water, and water to the page, so the bare pointer and the reference
        // are good as long as the page outlives its children.
        water->every(2.5f, [water, &page] { water->ripple(page.size() * 0.5f, 1.8f); });
    }};

const GalleryPage holes{"Hole", [](Node& page) {
                            for (int i = 0; i < 40; ++i)
                                page.add(ball(i % 2 ? Rgb{250, 180, 60} : Rgb{110, 190, 90}))
                                    ->setPosition(on(page, 0.08f + 0.12f * float(i % 8), 0.1f + 0.2f * float(i / 8)));
                            // Added after the forty balls, so that it darkens them.
                            auto* dark = page.add(build<HoleLayer>());
                            dark->setColor({0, 0, 0});
                            dark->setOpacity(170);
                            auto hole = ball({255, 255, 255}, 260);
                            // Placed before the move below, after which this Ptr no longer holds
                            // the picture.
                            hole->setPosition(on(page, 0.6f, 0.5f));
                            dark->setHole(std::move(hole));
                        }};

const GalleryPage motions{"Motions", [](Node& page) {
                              // The lambdas capture nothing, so they turn into plain function
                              // pointers. Each takes a whole motion and gives back the same one
                              // with another course of speed.
                              const std::pair<const char*, Motion (*)(Motion)> ways[] = {
                                  {"even", [](Motion m) { return m; }},
                                  {"ease in", [](Motion m) { return easeIn(std::move(m), 2); }},
                                  {"ease out", [](Motion m) { return easeOut(std::move(m), 2); }}};
                              for (int i = 0; i < 3; ++i) {
                                  const float y = 0.8f - 0.2f * float(i);
                                  write(page, ways[i].first, on(page, 0.1f, y));
                                  auto* one = page.add(ball({240, 90, 80}, 64));
                                  one->setPosition(on(page, 0.22f, y));
                                  // Each round takes 1.5 + 0.3 + 0.3 = 2.1 seconds for all three
                                  // balls, so they set out and arrive together and differ only on
                                  // the way. The last move returns to the starting place, from
                                  // which the next round begins.
                                  one->start(forever(inOrder({ways[i].second(moveTo(on(page, 0.9f, y), 1.5f)),
                                                              wait(0.3f), moveTo(on(page, 0.22f, y), 0.3f)})));
                              }
                              auto* wheel = page.add(board({90, 90}));
                              wheel->setPosition(on(page, 0.5f, 0.16f));
                              // A full turn ends at the angle where it began, so the repeats join
                              // without a jump.
                              wheel->start(forever(turnBy(360, 2)));
                          }};
}
}
