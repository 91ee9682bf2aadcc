#pragma once
#include "framework/kit/popup_window.h"

// A story costs more stars than the player has. Its owner hears the play button, and it stays open then.
class vqWindowLackStar : public vqWindowCommonPopup {
public:
    enum Button { Play = 100, Shop };
    int initWindow(vqPopupAnswer answer); // answers the popup's id

private:
    void clicked(int number) override;
};

inline canvas::Vec2 g_lackPuzzleStartButton; // on the popup's board
inline canvas::Weak<canvas::Node> g_lackStarBoard;
