// Which cells can be walked on, and the way from one to another.
#pragma once
#include "engine/types.h"

namespace maps {

using Cell = CVector2<int>;

class PathGrid {
public:
    PathGrid() = default;
    PathGrid(int width, int height); // all of it can be walked on
    void setWalkable(Cell cell, bool on);
    bool isWalkable(Cell cell) const { return isInside(cell) && m_walkable[at(cell)]; }

    // From start to goal, both included; empty when there is none. It heads straight for the goal, so it is quick but
    // not always the shortest. Start and goal themselves need not be walkable.
    std::vector<Cell> path(Cell start, Cell goal) const;

private:
    bool isInside(Cell c) const { return c.x >= 0 && c.y >= 0 && c.x < m_width && c.y < m_height; }
    size_t at(Cell c) const { return size_t(c.x) + size_t(c.y) * size_t(m_width); }
    int m_width = 0, m_height = 0;
    std::vector<bool> m_walkable;
};
}
