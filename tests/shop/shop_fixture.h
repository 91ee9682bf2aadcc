#pragma once
#include "canvas/text.h"
#include "progress/game_progress.h"
#include "support/game_fixture.h"
#include <gtest/gtest.h>

template<class T> std::vector<T*> allOf(canvas::Node& node) { // below it, in the order of drawing
    std::vector<T*> found;
    for (const canvas::Ptr<canvas::Node>& child : node.children()) {
        if (auto* one = dynamic_cast<T*>(child.get()))
            found.push_back(one);
        std::ranges::copy(allOf<T>(*child), std::back_inserter(found));
    }
    return found;
}
template<class T> std::vector<T*> allOf() { return allOf<T>(*canvas::app::scene()); }

inline int64_t owned(int slot) { return vqSave::the().getAsset(slot); }

// A new player without a server, in an empty scene of the design's size.
struct Offline : testing::Test, Game {
    using enum vqGameResourceData::Slot;
    Offline()
        : Game({1920, 1080}) {
        IS_SINGLE_MODE = true;
        game.resetGameData();
        save.initGame();
    }
    void restart() { // only what was saved is left
        save.initGame();
        ASSERT_TRUE(save.loadGame());
    }
    void back() { game.clickBackButton(nullptr); }
};
