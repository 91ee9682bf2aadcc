// The town of the pack, playing a script that the test writes.
#pragma once
#include "canvas/files.h"
#include "story/cinema/layer_cinema_scene.h"
#include "story/layer_talk_window.h"
#include "support/town_fixture.h"

struct CinemaGame : TownGame {
    static constexpr canvas::Vec2 anywhere{960, 540};

    CinemaGame() { player().setCompleteTutorial(1001, true); }

    void play(const std::string& scenes, int story = -1) { // its first scene has begun when this returns
        canvas::files::replaceSafely(canvas::files::writableFolder() + "test.xml", "<cinema>" + scenes + "</cinema>");
        g_storyRequests.cinema = {.value = story, .isPending = true, .sceneName = "test"};
        town->update(0);
    }
    static int sceneNumber() { // from 1; 0 once it is over
        const vqLayerCinemaScene* cinema = vqLayerCinemaScene::ifAny();
        return cinema && !cinema->runner().isEnd() ? int(cinema->runner().currentScene()) + 1 : 0;
    }
    int stepsUntil(const std::function<bool()>& done) {
        int steps = 0;
        for (; steps < 600 && !done(); ++steps)
            pilot.steps(1);
        return steps;
    }
    int stepsOfScene() {
        return stepsUntil([from = sceneNumber()] { return sceneNumber() != from; });
    }
    template<class T> T* onScreen() const { // the topmost
        T* found = nullptr;
        for (const auto& child : layer->children())
            if (auto* one = dynamic_cast<T*>(child.get()))
                found = one;
        return found;
    }
    void back() {
        const canvas::Call call;
        game.clickBackButton(nullptr);
    }
    static void press(vqLayerCinemaScene::Button button) { vqLayerCinemaScene::the().menuCallback(button); }
    void finish() { // to the end of the fade
        pilot.until([] { return !isCinemaSceneMode(); });
        pilot.steps(65);
    }
    canvas::Vec2 middleOfView() const { return town->getMapPosByScreenPos(canvas::app::window() * 0.5f); }
};
