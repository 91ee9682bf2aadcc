#pragma once
#include "framework/kit/window_common.h"

// The terms of use and what happens to the player's data. At the first start both must be agreed to, or the game ends.
class vqWindowConfirmTerms : public vqWindowCommon {
public:
    void initWindow(bool mustAgree = false);
    void closeWindow() override;
    void clickBackbutton() override;

private:
    void clicked(int number) override;
    void addPages();
    void addAgreeButton(canvas::Menu& menu, int number, float x);
    bool m_mustAgree = false;
    std::array<bool, 2> m_agreed{};
    std::array<canvas::Node*, 2> m_ticks{};
};
