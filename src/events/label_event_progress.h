#pragma once
#include "framework/kit/widgets.h"

// How far the player is on the way to an event's next reward: a gauge with a box at its end. Its origin is its corner.
class vqLabelEventProgress : public canvas::Node {
public:
    bool init(canvas::Vec2 size, int current, int max);
    void setProgress(int current, int max); // more than all runs past the end

private:
    framework::Widgets m_widgets;
    canvas::Node* m_fill = nullptr;
};
