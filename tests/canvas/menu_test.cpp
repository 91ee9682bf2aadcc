#include "canvas/menu.h"
#include "canvas/pilot.h"
#include <gtest/gtest.h>

using namespace canvas;

namespace {

struct Buttons : testing::Test {
    Pilot pilot{[] { return build<Scene>(); }};
    Menu* menu = app::scene()->add(build<Menu>());
    std::string heard;

    static Ptr<Node> face(Vec2 size = {100, 50}) {
        auto made = build<Node>();
        made->setSize(size);
        made->setAnchor({0.5f, 0.5f});
        return made;
    }
    Button* button(int number, Vec2 at, std::function<void(Button&)> clicked) {
        Button* made = menu->add(build<Button>(face(), face(), nullptr, std::move(clicked)), number);
        made->setPosition(at - menu->position());
        return made;
    }
};

TEST_F(Buttons, a_tick_box_that_chooses_itself_in_its_click_stays_chosen) {
    Button* box =
        button(0, {200, 200}, [&](Button& sender) { heard += sender.chosen() ? "chosen" : "free", sender.selected(); });
    pilot.tap({200, 200});
    EXPECT_EQ(heard, "free");
    EXPECT_TRUE(box->chosen());
    EXPECT_EQ(box->face(), box->chosenFace());
}

TEST_F(Buttons, a_finger_that_slides_off_clicks_nothing_and_one_that_comes_back_does) {
    Button* one = button(1, {200, 200}, [&](Button&) { heard += '1'; });
    pilot.drag({200, 200}, {400, 400}, 3);
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(one->chosen());
    pilot.down({200, 200});
    pilot.move({400, 400});
    pilot.steps(1);
    EXPECT_FALSE(one->chosen());
    pilot.move({210, 200});
    pilot.steps(1);
    EXPECT_TRUE(one->chosen());
    pilot.up();
    pilot.steps(1);
    EXPECT_EQ(heard, "1");
}

TEST_F(Buttons, only_enabled_and_shown_ones_take_a_touch) {
    app::scene()->listen(Finger{[&](const Touch&) { return heard += '-', false; }, {}, {}});
    Button* lower = button(1, {200, 200}, [&](Button&) { heard += '1'; });
    Button* upper = button(2, {200, 200}, [&](Button&) { heard += '2'; });
    lower->setOpacity(0); // still there
    pilot.tap({200, 200});
    upper->setEnabled(false);
    pilot.tap({200, 200});
    lower->setVisible(false);
    pilot.tap({200, 200});
    lower->setVisible(true);
    app::scene()->setVisible(false);
    pilot.tap({200, 200});
    app::scene()->setVisible(true);
    lower->setScale({0, 1}); // a card that is being turned
    pilot.tap({200, 200});
    EXPECT_EQ(heard, "21---");
}

TEST_F(Buttons, one_that_was_held_when_its_window_left_is_free_when_it_comes_back) {
    Button* one = button(1, {200, 200}, [&](Button&) { heard += '1'; });
    pilot.down({200, 200});
    pilot.steps(1);
    EXPECT_TRUE(one->chosen());
    const Ptr<Menu> kept{menu};
    menu->leave();
    app::scene()->add(kept);
    EXPECT_FALSE(one->chosen());
    pilot.up();
    pilot.steps(1);
    EXPECT_EQ(heard, "");
}

TEST_F(Buttons, one_node_may_be_all_faces) {
    const Ptr<Node> same = face({80, 40});
    Button* made = menu->add(build<Button>(same, same, same, std::function<void(Button&)>()), 5);
    EXPECT_EQ(made->size(), (Vec2{80, 40}));
    EXPECT_EQ(made->children().size(), 1u);
    for (bool on : {true, false}) {
        made->setEnabled(on);
        made->selected();
        EXPECT_TRUE(same->visible());
    }
    EXPECT_EQ(same->bounds(), (Rect{0, 0, 80, 40})); // whatever anchor it had
}
}
