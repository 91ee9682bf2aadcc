#include "canvas/files.h"
#include "canvas/pilot.h"
#include "canvas/textures.h"
#include "canvas/window.h"
#include <gtest/gtest.h>
#include <random>

using namespace canvas;

namespace {
constexpr int width = 300, height = 200;
constexpr uint32_t black = 0xFF000000, violet = 0xFFFF40FF;

Pixels shot(Pilot& pilot) {
    const std::string path = files::writableFolder() + "shot.png";
    std::string reason;
    return pilot.shot(path) ? decodePicture(*files::readWhole(path), reason).value() : Pixels{};
}

int channel(uint32_t pixel, int index) { return int(pixel >> index * 8 & 255); }

// Pictures in their own size, laid on the scene and, pixel by pixel, on a sheet to compare with.
struct Pile {
    std::mt19937 dice;
    std::vector<uint32_t> sheet = std::vector<uint32_t>(width * height, black);

    int below(int end) { return int(dice() % unsigned(end)); }

    Pixels patchwork() { // of clear, sheer and opaque patches
        Pixels made{10 + below(250), 10 + below(200), {}};
        const int patch = 5 + below(120);
        std::array<uint32_t, 9> colors;
        for (uint32_t& color : colors)
            color = std::array{0u, 0x80000000, black, black}[size_t(below(4))] | uint32_t(below(1 << 24));
        for (int i = 0; i < made.w * made.h; ++i)
            made.rgba.push_back(colors[size_t(i % made.w / patch % 3 + i / made.w / patch % 3 * 3)]);
        premultiply(made.rgba);
        return made;
    }

    uint8_t any() { return uint8_t(below(256)); }
    Rgba tint() {
        const Rgb color = below(3) ? Rgb{} : Rgb{any(), any(), any()};
        return {color, below(4) ? uint8_t(255) : any()};
    }

    void addPicture() {
        const Pixels pixels = patchwork();
        const bool flipX = below(2), flipY = below(2);
        const Vec2 size{float(pixels.w), float(pixels.h)};
        const auto picture = Picture::cut(TextureStore::the().make("patchwork", pixels), {0, 0, size.x, size.y});
        picture->setFlip(flipX, flipY);
        lay(picture, tint(), [&](int x, int y) {
            return pixels.rgba[size_t((flipY ? y : pixels.h - 1 - y) * pixels.w + (flipX ? pixels.w - 1 - x : x))];
        });
    }

    void addColor() {
        const Ptr<ColorLayer> layer = build<ColorLayer>(Rgb{}, 255);
        layer->setSize({float(below(150)), float(below(150))});
        lay(layer, {any(), any(), any(), tint().a}, [](int, int) { return 0xFFFFFFFF; });
    }

    void lay(Ptr<Node> node, Rgba tint, const std::function<uint32_t(int x, int y)>& pixelAt) {
        const int w = int(node->size().x), h = int(node->size().y);
        const int left = below(width) - w / 2, low = below(height) - h / 2;
        const Rect clip = below(4) ? Rect{0, 0, width, height} : Rect{40, 30, 170, 130};
        ClipBox* box = app::scene()->add(build<ClipBox>());
        box->setRegion(clip);
        node->setAnchor({0, 0});
        node->setPosition({float(left), float(low)});
        node->setColor({tint.r, tint.g, tint.b});
        node->setOpacity(tint.a);
        box->add(std::move(node));
        for (int y = 0; y < h; ++y)
            for (int x = 0; x < w; ++x)
                if (clip.contains({float(left + x) + 0.5f, float(low + y) + 0.5f}))
                    blend(sheet[size_t((height - 1 - low - y) * width + left + x)], pixelAt(x, y), tint);
    }

    static void blend(uint32_t& under, uint32_t over, Rgba tint) {
        const int through = 255 - channel(over, 3) * tint.a / 255, shares[] = {tint.r, tint.g, tint.b};
        uint32_t sum = black;
        for (int i = 0; i < 3; ++i) {
            const int own = channel(over, i) * shares[i] * tint.a / 255;
            sum |= uint32_t(std::min(255, (own + channel(under, i) * through + 127) / 255)) << i * 8;
        }
        under = sum;
    }
};

TEST(Painter, leaving_out_and_gathering_change_nothing_of_the_picture) {
    Pilot pilot([] { return build<Scene>(); }, Pilot::headless({width, height}));
    for (unsigned seed = 0; seed < 12; ++seed) { // later piles get the room on the pages that earlier ones had
        app::scene()->clear();
        pilot.steps(1);
        Pile pile{std::mt19937(seed)};
        for (int i = 0; i < 14; ++i)
            i % 5 == 2 ? pile.addColor() : pile.addPicture();
        const Pixels seen = shot(pilot);
        ASSERT_EQ(seen.rgba.size(), pile.sheet.size());
        int most = 0;
        for (size_t i = 0; i < seen.rgba.size(); ++i)
            for (int c = 0; c < 3; ++c)
                most = std::max(most, std::abs(channel(seen.rgba[i], c) - channel(pile.sheet[i], c)));
        EXPECT_LE(most, 4) << "pile " << seed; // each layer rounds
    }
}

TEST(Painter, a_file_is_shown_in_the_copy_for_its_size_and_a_cut_one_is_violet) {
    Pilot pilot([] { return build<Scene>(); }, Pilot::headless({width, height}));
    constexpr int side = 131;
    std::vector<uint32_t> lines; // from afar a plain grey
    for (int i = 0; i < side * side; ++i)
        lines.push_back(i % side % 4 ? black : 0xFFC8C8C8);
    const std::string whole = files::writableFolder() + "lines.png", cut = files::writableFolder() + "cut.png";
    ASSERT_TRUE(encodePicture(whole, side, side, lines.data()));
    files::replaceSafely(cut, files::readWhole(whole)->substr(0, 100));
    const auto at = [&](int x) { return shot(pilot).rgba.at(size_t((height - 10) * width + x)); };

    Picture* picture = app::scene()->add(Picture::load(whole));
    picture->setAnchor({0, 0});
    picture->setScale(0.25f);
    EXPECT_EQ(at(9), 0xFF323232);
    picture->setScale(1);
    EXPECT_EQ(at(8), 0xFFC8C8C8);
    EXPECT_EQ(at(9), black);
    app::scene()->add(Picture::load(cut));
    EXPECT_EQ(at(9), violet);
}

TEST(Painter, a_small_part_does_not_blur_the_figure_that_it_belongs_to) {
    const Ptr<Texture> texture = TextureStore::the().make("parts", {100, 100, std::vector<uint32_t>(10000, black)});
    const auto quad = [](float side) {
        return std::array<Vertex, 4>{{{{0, 0}, {0, 1}, {}}, {{side, 0}, {1, 1}, {}}, {{0, side}, {0, 0}, {}}}};
    };
    std::vector<Vertex> corners;
    for (const float side : {10.f, 100.f})
        std::ranges::copy(quad(side), std::back_inserter(corners));
    EXPECT_FLOAT_EQ(shrink({2, 0, 0, 2, 0, 0}, *texture, corners), 2);
}

TEST(Painter, beyond_the_budget_what_was_drawn_longest_ago_leaves_the_pages_and_can_come_back) {
    Pilot pilot([] { return build<Scene>(); }, Pilot::headless({width, height}));
    TextureStore& store = TextureStore::the();
    constexpr int side = 50, area = side * side;
    const size_t usual = std::exchange(store.budget, 2 * area);
    const uint32_t colors[] = {0xFF0000FF, 0xFF00FF00, 0xFFFF0000};
    std::vector<Picture*> pictures;
    for (const uint32_t color : colors) {
        const std::string file = files::writableFolder() + std::to_string(color) + ".png";
        ASSERT_TRUE(encodePicture(file, side, side, std::vector(area, color).data()));
        pictures.push_back(app::scene()->add(Picture::load(file)));
        pictures.back()->setPosition({float(side * pictures.size()), height / 2});
    }
    const auto held = [&] { // after a while
        for (int frame = 0; frame < 130; ++frame)
            window::draw();
        return store.pixelsOfFiles();
    };
    shot(pilot);
    EXPECT_EQ(held(), 3u * area); // what is shown stays
    pictures[0]->setVisible(false);
    pictures[1]->setVisible(false);
    EXPECT_EQ(held(), 2u * area);
    const std::string awaited = files::writableFolder() + "awaited.png";
    ASSERT_TRUE(encodePicture(awaited, 2 * side, side, std::vector(2 * area, colors[0]).data()));
    textures::preload(awaited);
    while (store.pixelsOfFiles() == 2u * area) // another thread decodes it
        window::draw();
    EXPECT_EQ(held(), 3u * area); // it waits to be drawn, beside the one that is shown
    for (Picture* picture : pictures)
        picture->setVisible(true);
    for (int scene = 0; scene < 2; ++scene, textures::dropUnused()) { // which clears all pages
        const Pixels seen = shot(pilot);
        for (size_t i = 0; i < std::size(colors); ++i)
            EXPECT_EQ(seen.rgba.at(height / 2 * width + side * (i + 1)), colors[i]);
    }
    store.budget = usual;
}

TEST(Shelves, no_two_get_the_same_room_and_all_of_it_comes_back) {
    Shelves page({100, 100});
    std::mt19937 dice(1);
    std::vector<Rect> taken;
    const auto giveBack = [&](size_t i) {
        page.giveBack({int(taken[i].x), int(taken[i].y)}, int(taken[i].w));
        taken.erase(taken.begin() + long(i));
    };
    for (int i = 0; i < 3000; ++i) {
        const Shelves::Size size{1 + int(dice() % 30), 1 + int(dice() % 20)};
        if (const auto corner = page.take(size)) {
            const Rect room{float(corner->x), float(corner->y), float(size.x), float(size.y)};
            ASSERT_EQ(room.common({0, 0, 100, 100}), room);
            ASSERT_TRUE(std::ranges::none_of(taken, [&](const Rect& other) { return other.meets(room); }));
            taken.push_back(room);
        } else
            giveBack(dice() % taken.size());
    }
    while (!taken.empty())
        giveBack(dice() % taken.size());
    EXPECT_TRUE(page.take({100, 100}));
}
}
