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
    bool isWalkable(Cell cell) const { return isInside(cell) && m_cells[at(cell)] == unseen; }

    // From start to goal, both included; empty when there is none. It heads straight for the goal, so it is quick but
    // not always the shortest. Start and goal themselves need not be walkable.
    std::vector<Cell> path(Cell start, Cell goal) const;

private:
    bool isInside(Cell c) const { return c.x >= 0 && c.y >= 0 && c.x < m_width && c.y < m_height; }
    int at(Cell c) const { return c.x + 1 + (c.y + 1) * (m_width + 2); }
    static constexpr int8_t unseen = -1, blocked = -2;
    int m_width = 0, m_height = 0;
    std::vector<int8_t> m_cells; // with a blocked edge around, so that a search need not look where the map ends
};
}
