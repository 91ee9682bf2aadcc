#pragma once
#include "canvas/text.h"

// Shows the stage's clock, with hands and in words.
class vqLayerStageTime : public canvas::Node {
public:
    void initLayer();
    void update(float) override;

private:
    canvas::Node *m_minuteHand = nullptr, *m_hourHand = nullptr;
    canvas::Text* m_text = nullptr;
    std::optional<int> m_shownMinutes;
};
