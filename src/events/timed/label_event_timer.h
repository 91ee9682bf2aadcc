#pragma once
#include "framework/kit/widgets.h"

namespace events {
bool isRunning(int event);       // the player has it, and its time is not up
std::string timeLeft(int event); // or that it has ended
}

// A plate that tells how long an event still runs. Its origin is its corner.
class vqLabelEventTimer : public canvas::Node {
public:
    void initLayer(int event);
    void update(float dt) override;

private:
    framework::Widgets m_widgets;
    int m_event = -1;
};
