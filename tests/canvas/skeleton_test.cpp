#include "canvas/files.h"
#include "canvas/log.h"
#include "canvas/paint.h"
#include "canvas/pilot.h"
#include "canvas/skeleton.h"
#include "support/figures.h"
#include <fstream>
#include <random>

using namespace canvas;

namespace {

struct Drawn : Painter { // remembers what was drawn instead of drawing it
    Drawn() { m_view = {0, 0, 1280, 720}; }
    void quads(const Texture&, std::span<const Vertex> corners, Shade) override {
        ++calls;
        all.assign(corners.begin(), corners.end());
    }
    void pushClip(const Rect&) override {}
    void popClip() override {}
    void pushWarp(std::function<Vec2(Vec2)>) override {}
    void popWarp() override {}
    int calls = 0;
    std::vector<Vertex> all;
};

class Figures : public testing::Test {
protected:
    void SetUp() override {
        onError([this](std::string_view line) { errors.emplace_back(line); });
    }
    void TearDown() override { onError({}); }

    static Options package() {
        Options options = Pilot::headless({1280, 720});
        options.package = figures();
        return options;
    }
    std::vector<std::string> errors;
    Pilot pilot{[] { return build<Scene>(); }, package()};
};

void expectNear(Rect box, Rect wanted) {
    for (auto [is, should] : {std::pair{box.x, wanted.x}, {box.y, wanted.y}, {box.w, wanted.w}, {box.h, wanted.h}})
        EXPECT_NEAR(is, should, 0.01f) << box.x << " " << box.y << " " << box.w << " " << box.h;
}

TEST_F(Figures, a_state_is_complete_after_its_first_pass_until_its_time_is_set_back) {
    auto* limb = app::scene()->add(Skeleton::load("limb.json", "limb.atlas"));
    const Ptr<Track> once = limb->play("lift", false);
    pilot.steps(29);
    EXPECT_FALSE(once->complete());
    pilot.steps(1);
    EXPECT_TRUE(once->complete());

    const Ptr<Track> again = limb->play("lift", true);
    EXPECT_TRUE(once->complete()); // whoever held the old one may go on asking it
    again->speed = 0;
    pilot.steps(60);
    EXPECT_FALSE(again->complete());
    again->speed = 2;
    limb->setVisible(false); // the clock runs all the same
    pilot.steps(18);
    EXPECT_TRUE(again->complete());
    EXPECT_NEAR(again->time, 0.1f, 0.001f);
    again->setTime(0);
    EXPECT_FALSE(again->complete());

    const std::string dance = newName("dance");
    EXPECT_FALSE(limb->play(dance, true));
    EXPECT_FALSE(limb->play(dance, true));
    EXPECT_EQ(errors.size(), 1u);
}

TEST_F(Figures, its_box_is_known_at_once_and_follows_skin_scale_and_hidden_parts) {
    const Ptr<Skeleton> limb = Skeleton::load("limb.json", "limb.atlas", 2);
    EXPECT_EQ(limb->size(), (Vec2{80, 120}));
    const float edge = 2 * (32 + 3); // the picture has a smooth rim of 3
    expectNear(limb->partsBox(), {-edge, 160 - edge, 2 * edge, 40 + 2 * edge});
    limb->setSkin("bright");
    limb->setSkin("missing");
    EXPECT_EQ(limb->skin(), "bright");
    const float wide = 2 * (64 + 3);
    expectNear(limb->partsBox(), {-wide, 160 - wide, 2 * wide, 40 + 2 * wide});

    limb->setSkin("plain");
    const PartName hand[] = {{"hand", "spark"}, {"foot", "spark"}};
    limb->hideParts(hand);
    expectNear(limb->partsBox(), {-edge, 200 - edge, 2 * edge, 2 * edge});
    limb->showOnlyParts(hand);
    expectNear(limb->partsBox(), {-edge, 160 - edge, 2 * edge, 2 * edge});
    limb->play("lift", false)->setTime(0.5f); // a quarter turn clockwise brings it from below to the left
    expectNear(limb->partsBox(), {-40 - edge, 200 - edge, 2 * edge, 2 * edge});
    limb->setPosition({100, 0});
    limb->setScale({-0.5f, 0.5f});
    expectNear(limb->bounds(), {100 + 20 - edge / 2, 100 - edge / 2, edge, edge});
}

TEST_F(Figures, all_parts_are_drawn_at_once_in_their_order_and_colours) {
    auto* limb = app::scene()->add(Skeleton::load("limb.json", "limb.atlas"));
    limb->setPosition({600, 300});
    limb->setOpacity(128);
    const Rgba cuff{255, 255, 255, 128}, hand{255, 128, 0, 64};
    const Ptr<Track> track = limb->play("swap", false);
    for (auto [time, colors] : {std::pair{0.1f, std::vector{hand, cuff}}, {0.3f, {cuff, hand}}, {0.6f, {cuff}}}) {
        track->setTime(time);
        Drawn drawn;
        app::scene()->drawTree(drawn, {}, true);
        ASSERT_EQ(drawn.calls, 1);
        ASSERT_EQ(drawn.all.size(), colors.size() * 4);
        for (size_t i = 0; i < colors.size(); ++i)
            EXPECT_EQ(drawn.all[i * 4].color, colors[i]) << "at " << time;
    }
    for (auto [x, calls] : {std::pair{-280.f, 0}, {-100.f, 1}}) { // it grows from outside into the window
        limb->setPosition({x, 300});
        limb->play("grow", false)->setTime(1);
        Drawn drawn;
        app::scene()->drawTree(drawn, {}, true);
        EXPECT_EQ(drawn.calls, calls) << x;
    }
}

TEST_F(Figures, broken_files_give_an_empty_figure_and_one_line) {
    const std::string sound = *files::read("limb.json");
    auto load = [&](std::string_view bytes) {
        const std::string name = newName("broken") + ".json";
        std::ofstream(figures() + "/" + name) << bytes;
        errors.clear();
        return Skeleton::load(name, "limb.atlas");
    };
    for (size_t length = 0; length < sound.size(); length += 3) {
        EXPECT_TRUE(load(sound.substr(0, length))->animations().empty()) << length;
        EXPECT_EQ(errors.size(), 1u);
    }
    std::mt19937 chance(7);
    for (int i = 0; i < 400; ++i) { // some of these are sound; none may read or write where it should not
        std::string bent = sound;
        for (int k = 0; k < 3; ++k)
            bent[chance() % bent.size()] = char(chance());
        auto* figure = app::scene()->add(load(bent));
        figure->play("lift", true);
        figure->setSkin("bright");
        pilot.steps(1);
        figure->partsBox();
        figure->leave();
        EXPECT_LE(errors.size(), 2u);
    }
    errors.clear();
    const Ptr<Skeleton> missing = Skeleton::load(newName("missing") + ".json", "limb.atlas");
    EXPECT_EQ(errors.size(), 1u);
    EXPECT_FALSE(missing->play("lift", true));
    EXPECT_EQ(missing->bounds(), Rect{});
    EXPECT_EQ(errors.size(), 1u);
}
}
