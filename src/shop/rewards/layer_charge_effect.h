#pragma once
#include "canvas/node.h"
#include "framework/kit/back_button.h"

// A burst of light with an asset and how much of it came. It leaves after its time, or by the back key.
class vqLayerChargeEffect : public canvas::Node, public vqBackbuttonAction {
public:
    static constexpr float briefly = 1.2f;                                             // seconds
    static vqLayerChargeEffect* show(canvas::Node& parent, int asset, int64_t amount); // briefly, in the middle
    void initLayer(int assetKind, int64_t amount, float duration);                     // below 0: it stays
    void clickBackbutton() override { leave(); }
    int getBackButtonPriority() const { return z(); }
};
