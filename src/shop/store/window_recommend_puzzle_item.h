#pragma once
#include "framework/kit/widgets.h"

struct vqGameDataRecommendPuzzle;

// Advice for a stage that the player keeps failing, with the items that help. Its button opens the whole shop above
// the window that this lies on.
class vqWindowRecommendPuzzleItem : public canvas::Node {
public:
    void initLayer(const vqGameDataRecommendPuzzle& row);

private:
    void openWholeShop();
    framework::Widgets m_widgets;
};
