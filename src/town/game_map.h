#pragma once
#include "maps/window_map.h"
#include "town/game_main_progress.h"

// The map of the town, with the decorations that the player has.
class vqGameMap : public vqWindowMap {
public:
    vqGameMap();
    ~vqGameMap() override;
    void initGameMap();
    void update(float dt) override;
    void updateScreenMaxMoveRect() override; // only the built part of the map comes into view
    void centerDefault();

    bool isDontBackQuit() const { return false; }
    void openGameUiPopup() {} // a window opened above
    void closeGameUiPopup() {}
    void donotGoIdle() {}
    void showGameUi(bool) {}

private:
    vqGameMainProgress m_progress;
};
