#include "canvas/menu.h"
#include "canvas/pilot.h"
#include "canvas/scroll.h"
#include <gtest/gtest.h>

using namespace canvas;

namespace {

struct Scroll : testing::Test {
    Pilot pilot{[] { return build<Scene>(); }};
    ScrollView* view = app::scene()->add(build<ScrollView>());
    Node* list = nullptr;

    void SetUp() override {
        view->setPosition({100, 100});
        view->setSize({200, 300});
        auto made = build<Layer>();
        list = made.get();
        list->setSize({200, 900});
        view->setContent(made, {200, 900});
    }
};

TEST_F(Scroll, the_finger_moves_the_content_and_a_fling_runs_on_to_the_end) {
    std::string heard;
    list->listen(Finger{[&](const Touch&) { return heard += 'b', true; }, {}, [&](const Touch&) { heard += 'e'; }});
    EXPECT_EQ(list->position().y, -600);   // the top shows
    pilot.drag({150, 200}, {150, 204}, 2); // a trembling tap
    EXPECT_EQ(view->percent(), 0);
    EXPECT_EQ(heard, "be"); // a list hears the touches that scroll it
    view->setInertia(false);
    pilot.drag({150, 150}, {150, 300}, 10);
    pilot.steps(10);
    EXPECT_NEAR(view->percent(), 25, 2.5f);
    view->setInertia(true);
    pilot.drag({150, 150}, {150, 300}, 5);
    pilot.steps(120);
    EXPECT_EQ(view->percent(), 100);
    EXPECT_EQ(list->position().y, 0);
}

TEST_F(Scroll, a_held_finger_stops_the_fling) {
    pilot.down({150, 150});
    for (int i = 1; i <= 5; ++i) {
        pilot.move({150, 150 + 20.f * float(i)});
        pilot.steps(1);
    }
    pilot.steps(30);
    pilot.up();
    const float before = view->percent();
    pilot.steps(30);
    EXPECT_NEAR(view->percent(), before, 0.1f);
}

TEST_F(Scroll, the_wheel_turns_what_lies_on_top_under_the_pointer) {
    int turnsBelow = 0;
    app::scene()->add(build<Node>(), -1)->listen(Wheel{[&](float) { ++turnsBelow; }});
    const auto turn = [&](Vec2 at, int notches) {
        pilot.tap(at);
        for (int i = 0; i < std::abs(notches); ++i)
            pilot.wheel(notches > 0 ? wheelNotch : -wheelNotch);
        pilot.steps(20);
        return std::pair(int(std::lround(view->percent())), std::exchange(turnsBelow, 0));
    };
    EXPECT_EQ(turn({150, 200}, 4), std::pair(50, 0)); // quick notches add up
    EXPECT_EQ(turn({500, 200}, 1), std::pair(50, 1));
    EXPECT_EQ(turn({150, 200}, -9), std::pair(0, 0));
    app::scene()->add(build<Node>(), 1)->listen(everyFinger()); // a window over both
    EXPECT_EQ(turn({150, 200}, 1), std::pair(0, 0));
    EXPECT_EQ(turn({500, 200}, 1), std::pair(0, 0));
}

TEST_F(Scroll, jumps_and_glides_to_a_share) {
    view->jumpTo(50);
    EXPECT_EQ(list->position().y, -300);
    view->scrollTo(0, 0.28f);
    pilot.steps(8);
    EXPECT_GT(view->percent(), 1);
    pilot.steps(10);
    EXPECT_EQ(view->percent(), 0);
    view->setDirection(Axis::Horizontal);
    view->setInner({500, 300});
    view->jumpTo(100);
    EXPECT_EQ(list->position(), (Vec2{-300, 0}));
}

TEST_F(Scroll, buttons_that_are_scrolled_away_can_not_be_clicked) {
    int clicks = 0;
    auto* menu = list->add(build<Menu>());
    menu->setPosition({0, 0});
    auto face = build<Node>();
    face->setSize({100, 50});
    menu->add(build<Button>(face, nullptr, nullptr, [&](Button&) { ++clicks; }), 3)->setPosition({100, 870});
    EXPECT_TRUE(pilot.press(3));
    view->jumpTo(20);
    EXPECT_FALSE(pilot.press(3));
    EXPECT_EQ(clicks, 1);
}
}
