// The pages about energy cells that only tell something.
#pragma once
#include "shop/hearts/heart_window_page.h"

namespace shop {

constexpr framework::Widget cellFigure(const char* state = "") {
    return framework::figure("spine_fx/EC", "spine_fx/EC", state);
}
std::string cellState(int kind, std::string_view ending); // "_Idle", "_Disable", "_Hit" or "_Done"

constexpr int helpNumber = 115;
constexpr framework::Widget helpButton(float x, float y) {
    return framework::pictureButton(helpNumber, "ui/Icn_N_Help_A.png").at(x, y).scale(1.4f);
}
// A count at the edge of a cell, above the buttons.
void addCount(framework::Widgets& widgets, canvas::Vec2 at, int count, float fontSize, int id = framework::noId);

class CellStockPage : public HeartWindowPage { // what the player has, and where to use or get more
    void lay() override;
    void clicked(int number) override;
};

class CellHelpPage : public HeartWindowPage { // two leaves
    void lay() override;
    void clicked(int number) override;
    void showHelpPage(int page);
};

class ActivatedPage : public HeartWindowPage {
    void lay() override;
    void clicked(int number) override;
    void exited() override; // however it closes, the windows below close in turn
};
}
