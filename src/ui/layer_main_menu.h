#pragma once
#include "canvas/node.h"

// The smallest start screen: one button that leads into the town.
class vqLayerMainMenu : public canvas::Layer {
public:
    void initMainMenu();
    void update(float dt) override;

private:
    void startGame();
};
