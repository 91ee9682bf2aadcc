/*
 * Checks buttons, labels with a back copy, and the background music. The fixture puts a menu into
 * the scene and counts clicks, while the pilot plays the finger and moves time on by steps. The
 * music tests switch the wish for music through vqSave and compare what vqBGM starts with
 * music::current().
 */
#include "canvas/sound.h"
#include "engine/bgm.h"
#include "engine/label.h"
#include "engine/menu_item.h"
#include "progress/save.h"
#include "support/engine_fixture.h"
#include <gtest/gtest.h>

namespace {
using namespace canvas;

struct Widgets : testing::Test {
    Engine engine;
    // Has to come after engine, as members are built in this order and the scene must exist.
    Menu* menu = app::scene()->add(build<Menu>());
    int clicks = 0;
    vqMenuItemSprite* add(Vec2 at) {
        Ptr<Node> face = build<Node>();
        face->setSize({100, 50});
        // A click adds the button's z, which is 3, so the count also proves that z arrived. Clicks
        // are therefore divided by 3 below.
        return makeMenu(menu, face, 3, at, [this](Button& button) { clicks += button.z(); });
    }
};

TEST_F(Widgets, buttonStandsWhereAskedAndShrinksAboutItsMiddle) {
    vqMenuItemSprite* item = add({200, 300});
    // The place asked for is the top left corner: the button covers x 200 to 300 and y 250 to 300,
    // and this point lies just inside the far corner.
    engine.pilot.down({299, 251});
    engine.pilot.steps(1);
    EXPECT_EQ(item->normalFace()->bounds().centre(), (Vec2{50, 25}));
    EXPECT_FLOAT_EQ(item->normalFace()->bounds().w, 85);
    engine.pilot.up();
    engine.pilot.steps(1);
    EXPECT_EQ(item->normalFace()->bounds(), (Rect{0, 0, 100, 50}));
    EXPECT_EQ(clicks, 3);
    item->setUserMenuValue(4, 1);
    // Index 4 is not kept and reads as 0.
    EXPECT_EQ(item->getUserMenuValue(4), 0);
}

TEST_F(Widgets, heldButtonClicksOn) {
    add({0, 50})->setAutoClick(0.5f, 0.1f);
    engine.pilot.down({10, 10});
    // One step takes the press, 30 bring the first click after 0.5 s, and 18 bring three more, 0.1
    // s apart. Letting go adds the fifth, and nothing follows.
    engine.pilot.steps(1 + 30 + 18); // 0.8 s
    EXPECT_EQ(clicks / 3, 1 + 3);
    engine.pilot.up();
    engine.pilot.steps(30);
    EXPECT_EQ(clicks / 3, 5);
}

TEST_F(Widgets, labelHasACopyOnlyWhereItShows) {
    const vqColorF dark{0, 0, 0, 0}, light{255, 255, 255, 0};
    const auto make = [&](bool stroke, int width) {
        return build<vqLabelShadow>("two|lines", 40, Align::Centre, Align::Start, dark, light, false, Vec2{-1, -1},
                                    stroke, width);
    };
    // A stroke of width 0 needs no copy. A real stroke lies exactly behind the text, and a shadow
    // is shifted.
    const auto plain = make(true, 0), stroke = make(true, 3), shadow = make(false, 0);
    EXPECT_EQ(plain->getBackLabel(), nullptr);
    EXPECT_EQ(stroke->getBackLabel()->bounds(), stroke->getMainLabel()->bounds());
    EXPECT_EQ(shadow->getBackLabel()->position(), (Vec2{3, -3}));
    EXPECT_EQ(plain->getString(), "two\nlines");
    const float before = stroke->size().x;
    stroke->setString("a much longer text");
    EXPECT_GT(stroke->size().x, before);
    stroke->setOpacity(80);
    EXPECT_EQ(stroke->getMainLabel()->opacity(), 80);
    EXPECT_EQ(stroke->getBackLabel()->opacity(), 80);
}

TEST_F(Widgets, musicStartsOnceAndOnlyWhenWanted) {
    vqSave save;
    vqBGM bgm;
    bgm.play("a.mp3");
    // Stops the sound without telling bgm, so that a second start would be noticed.
    music::stop();
    bgm.play("a.mp3"); // thinks that it plays still
    EXPECT_EQ(music::current(), "");
    save.setUseBgm(false);
    bgm.play("b.mp3");
    EXPECT_EQ(music::current(), "");
    // Makes bgm forget its piece; otherwise the same name would be ignored again.
    bgm.stop();
    save.setUseBgm(true);
    bgm.play("a.mp3");
    EXPECT_EQ(music::current(), "a.mp3");
}

TEST_F(Widgets, whoWantsMusicAgainHearsWhatBelongsToThePlaceWhereHeIs) {
    vqSave save;
    vqBGM bgm;
    save.setUseBgm(false); // from the start
    bgm.play("town.mp3");
    save.setUseBgm(true);
    bgm.resume();
    EXPECT_EQ(music::current(), "town.mp3");
    save.setUseBgm(false);
    bgm.pause();
    bgm.play("fortune.mp3");
    // While paused, play() only notes the piece, and the last one noted is what resume() starts.
    bgm.play("town.mp3"); // back again: it was only paused
    save.setUseBgm(true);
    bgm.resume();
    EXPECT_EQ(music::current(), "town.mp3");
    save.setUseBgm(false);
    bgm.stop();
    bgm.play("stage.mp3");
    // Unlike a pause, a stop leaves no piece behind, so there is nothing to resume.
    bgm.stop();
    save.setUseBgm(true);
    bgm.resume();
    EXPECT_EQ(music::current(), "");
}
}
