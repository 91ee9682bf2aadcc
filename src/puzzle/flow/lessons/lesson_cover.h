#pragma once
#include "puzzle/view/board_cover.h"
#include <bitset>

namespace puzzle {
// During a lesson all is dark but the cells that it speaks of.
class LessonCover : public BoardCover {
public:
    void openFor(int stage, int row);
    bool isDark(Spot at) const override { return !m_open[size_t(at.y * columns + at.x)]; }

private:
    std::bitset<columns * rows> m_open;
};
}
