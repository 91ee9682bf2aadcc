#pragma once
#include "puzzle/view/board_cover.h"
#include <bitset>

namespace puzzle {
// During a lesson all is dark but the cells that it speaks of.
class LessonCover : public BoardCover {
public:
    void light(std::string_view cells); // as a row of the lessons lists them
    bool isDark(Spot at) const override { return !m_lit[size_t(at.y * columns + at.x)]; }

private:
    void light(Spot from, Spot to);

    std::bitset<columns * rows> m_lit;
};
}
