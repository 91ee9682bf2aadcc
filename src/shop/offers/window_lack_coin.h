#pragma once
#include "framework/kit/popup_window.h"

// Too few coins: it leads to the shop, and stays open below it.
class vqWindowLackCoin : public vqWindowCommonPopup {
public:
    int initWindow(vqPopupAnswer answer); // answers the popup's id

private:
    void clicked(int number) override;
};
