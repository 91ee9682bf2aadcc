#pragma once
#include "canvas/node.h"
#include "framework/kit/looks.h"

struct vqGameDataReward;

// Rewards side by side, each with its amount below it. Their middles lie on the lower edge of this node.
class vqLayerRewardList : public canvas::Node {
public:
    static constexpr int usualSpacing = 140;
    void initLayerRewardList(std::span<const int> rewards, int spacing = usualSpacing, float alpha = 1);
    void showReward(const vqGameDataReward& row, canvas::Vec2 at, float alpha);
    void useDarkAmounts() { m_ink = {framework::onBoard.text, framework::white.text, 3}; } // on paper; call it first
    void hideAmounts() { m_hidesAmounts = true; } // likewise; somebody else tells them

private:
    framework::Ink m_ink = framework::amountInk;
    bool m_hidesAmounts = false;
};
