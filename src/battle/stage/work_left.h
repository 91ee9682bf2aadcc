#pragma once
#include "canvas/text.h"

namespace canvas {
class Gauge;
}

namespace battle {
// Below the clock: how much of the stage's work is done, and how much is still to come.
class WorkLeft : public canvas::Node {
public:
    bool init();
    void update(float) override;

private:
    canvas::Gauge* m_done = nullptr;
    canvas::Text* m_text = nullptr;
    std::optional<int> m_shown;
};
}
