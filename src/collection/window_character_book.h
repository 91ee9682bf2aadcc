// The book of all that can be collected: its cover and its four tabs. What a tab shows is a vqWindowCharacterBookSub.
#pragma once
#include "framework/kit/window_common.h"

class vqWindowCharacterBookSub;

class vqWindowCharacterBook : public vqWindowCommon {
public:
    void initWindow();
    void selectSubMenu(int kind);      // of vqGameDataCollection; the open one is built anew
    void clickBackbutton() override {} // the page answers it

private:
    void clicked(int kind) override;
    void initSubMenu();
    void updateNewMark();

    canvas::Weak<vqWindowCharacterBookSub> m_page;
};
