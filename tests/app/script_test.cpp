#include "app/script.h"
#include "canvas/menu.h"
#include "canvas/text.h"
#include <gtest/gtest.h>

using canvas::build, canvas::Button, canvas::Menu, canvas::Pilot, canvas::Ptr, canvas::Scene, canvas::Text;

namespace {

int play(Pilot& pilot, std::string_view text) {
    std::string reason;
    const auto script = app::Script::read("test", text, reason);
    EXPECT_TRUE(script) << reason;
    return script ? script->play(pilot) : 2;
}

// Counts the clicks on button 7.
Ptr<Scene> counter() {
    auto scene = build<Scene>();
    auto* count = scene->add(Text::of("0 clicks", {}));
    count->setPosition({300, 300});
    auto face = Text::of("more", {});
    scene->add(build<Menu>())
        ->add(build<Button>(face, nullptr, nullptr,
                            [count, n = 0](Button&) mutable { count->setText(std::to_string(++n) + " clicks"); }),
              7);
    return scene;
}

TEST(Script, plays_the_game_and_says_whether_it_went_as_expected) {
    Pilot pilot(counter);
    EXPECT_EQ(play(pilot, "# one by number, one by its words\nexpect 0 clicks\npress 7\n\n  tap more\r\nwait 2 "
                          "clicks\nabsent 1 clicks"),
              0);
    EXPECT_EQ(play(pilot, "expect 5 clicks\ntap more\nexpect 3 clicks"), 1); // goes on after the line that failed
    EXPECT_TRUE(pilot.showing("3 clicks"));
    EXPECT_EQ(play(pilot, "press 8"), 1);
    EXPECT_EQ(play(pilot, "date 2024-12-24 18:30\nlater 90"), 0);
    EXPECT_EQ(canvas::app::nowMs() / 1000, 1735065090);
    canvas::app::quit(3);
    EXPECT_EQ(play(pilot, ""), 3);
    EXPECT_EQ(play(pilot, "steps 1"), 1); // there is no game left
}

TEST(Script, names_the_line_and_the_word_that_it_does_not_understand) {
    const std::pair<const char*, const char*> wrong[] = {{"steps 1\ntpa 3 4", "s:2: 'tpa' is no word"},
                                                         {"steps many", "s:1: 'many' is no number"},
                                                         {"\n\ntap 3", "s:3: 'tap' takes another count"},
                                                         {"expect", "s:1: 'expect' lacks something"},
                                                         {"drag 1 2 3", "s:1: 'drag' takes"},
                                                         {"steps nan", "'nan' is no number"},
                                                         {"steps 1e30", "'1e30' is no number"}};
    for (auto [text, message] : wrong) {
        std::string reason;
        EXPECT_FALSE(app::Script::read("s", text, reason));
        EXPECT_NE(reason.find(message), std::string::npos) << reason;
    }
}
}
