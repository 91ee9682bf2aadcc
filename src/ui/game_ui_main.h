#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"

// The main menu of the town. It has no buttons yet.
class vqGameUiMain : public canvas::Layer, public vqSingleton<vqGameUiMain> {
public:
    void initGameUiMain() {}
    void hideGameUi() { setVisible(false); }
    void showGameUi() { setVisible(true); }
};
