// The ring at the lower left that fills as pieces break.
#pragma once
#include "canvas/node.h"

namespace canvas {
class Gauge;
}

namespace puzzle {
struct Board;

class SkillGauge : public canvas::Node {
public:
    static constexpr int firstStage = 1010;
    bool init(const Board& board);

protected:
    void update(float dt) override;

private:
    const Board* m_board = nullptr;
    canvas::Gauge* m_ring = nullptr;
    float m_shown = 0;
};
}
