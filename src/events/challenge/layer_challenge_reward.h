#pragma once
#include "canvas/node.h"
#include "framework/kit/back_button.h"

// What each band of ranks earns, as the server has told it. While it is shown, a touch or the back key only hides it.
class vqLayerChallengeReward : public canvas::Node, public vqBackbuttonAction {
public:
    void initLayer(); // around its own place, hidden
    void show();
    void clickBackbutton() override { setVisible(false); }

private:
    bool m_isSeen = false; // the second of two taps on its button hides nothing
};
