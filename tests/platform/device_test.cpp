/*
 * Checks the message boxes and a few engine calls on the desktop's device. A box is opened with a
 * listener and returns an id; the pilot then presses a button or the back key, and the listener
 * gets that id with the button's number. Opening takes some steps, so the tests wait 20 before
 * they press.
 */
#include "canvas/node.h"
#include "support/engine_fixture.h"
#include <gtest/gtest.h>

namespace {
struct Listener : vqEnginePopupListener {
    std::vector<std::pair<int64_t, int>> answers;
    void clickPopupWindow(int64_t box, int button) override { answers.push_back({box, button}); }
};

TEST(MessageBox, answersItsOwnListenerOnce) {
    Engine engine;
    Listener first, second;
    const int a = engine.root.showQuestionMessageBox("Leave?", "Really|now", &first);
    const int b = engine.root.addMessageBox("Hello", "there", "OK", &second);
    {
        // Dies before its box is answered. The box stays on the screen and must then be answered
        // without calling anyone.
        Listener gone;
        engine.root.addMessageBox("Nobody", "listens", "OK", &gone);
    }
    engine.pilot.steps(20);
    EXPECT_TRUE(engine.pilot.press(1)); // the newest one lies on top
    // A box with one button reports 1 for it, hence {b, 1} below; the question answered last
    // reports 0.
    engine.pilot.key(canvas::backKey);  // as its only button
    EXPECT_TRUE(engine.pilot.press(0));
    EXPECT_EQ(first.answers, (std::vector<std::pair<int64_t, int>>{{a, 0}}));
    EXPECT_EQ(second.answers, (std::vector<std::pair<int64_t, int>>{{b, 1}}));
    // The box is already answered, so answering it by its id must not reach the listener again.
    engine.root.answerMessageBox(a, 0);
    EXPECT_EQ(first.answers.size(), 1u);
}

TEST(MessageBox, hidesTheGameAndOutlivesItsScene) {
    Engine engine;
    int keys = 0, touches = 0;
    // A scene that counts what the box lets through to the game.
    const auto makeScene = [&] {
        auto scene = canvas::build<canvas::Scene>();
        scene->listen(canvas::KeyUp{.released = [&](int) { ++keys; }});
        scene->listen(
            canvas::Finger{.began = [&](const canvas::Touch&) { return ++touches > 0; }, .moved = {}, .ended = {}});
        return scene;
    };
    Listener listener;
    engine.root.showQuestionMessageBox("Still", "here", &listener);
    engine.pilot.steps(20);
    canvas::app::show(makeScene());
    engine.pilot.steps(3);
    engine.pilot.key(canvas::backKey);
    engine.pilot.tap({5, 5});
    EXPECT_EQ(keys + touches, 0);
    EXPECT_TRUE(engine.pilot.press(1));
    EXPECT_EQ(listener.answers.size(), 1u);
    // With the box gone, the same key reaches the scene again.
    engine.pilot.key(canvas::backKey);
    EXPECT_EQ(keys, 1);
}

TEST(EngineRoot, opensOnlyHarmlessAddresses) {
    Engine engine;
    engine.root.openUrl("file:///etc/passwd");
    EXPECT_EQ(engine.errors.size(), 1u);
    // A store address is let through and adds no second error.
    engine.root.openUrl("market://details?id=lumo");
    EXPECT_EQ(engine.errors.size(), 1u);
    int one = 1, two = 2;
    engine.root.setUserValue("a", &one);
    engine.root.setUserValue("a", &two);
    // The first value set under a name stays; the second call does not replace it.
    EXPECT_EQ(engine.root.getUservalue("a"), &one);
}
}
