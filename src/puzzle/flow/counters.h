#pragma once
#include "canvas/node.h"
#include "puzzle/board/stage.h"

class vqLabelShadow;

namespace puzzle {
float sideRoom(); // what wide windows leave free at their edges, for round corners and cameras

// Level, moves left and what is still to do, beside the board.
class Counters : public canvas::Node {
public:
    bool init(const Progress& progress);
    void update(float dt) override;

private:
    struct Counter {
        vqLabelShadow* label = nullptr;
        int shown = -1;
        canvas::Node* check = nullptr; // in place of 0
    };
    void show(Counter& counter, int value);
    const Progress* m_progress = nullptr;
    Counter m_moves, m_goals[2];
};
}
