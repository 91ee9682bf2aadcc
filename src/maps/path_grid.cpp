#include "maps/path_grid.h"

namespace maps {
namespace {

struct Open {
    int distance; // squared, which keeps the order
    int16_t x, y;
};

// Its order among equal distances decides which way people take, so it stands here and not in the standard library.
class Heap {
public:
    bool isEmpty() const { return m_all.empty(); }

    void push(Open entry) {
        size_t at = m_all.size();
        m_all.push_back(entry);
        for (; at > 0 && m_all[(at - 1) / 2].distance > entry.distance; at = (at - 1) / 2)
            m_all[at] = m_all[(at - 1) / 2];
        m_all[at] = entry;
    }

    Cell pop() {
        const Cell top{m_all.front().x, m_all.front().y};
        const Open last = m_all.back();
        m_all.pop_back();
        size_t at = 0;
        for (size_t child = 1; child < m_all.size(); at = child, child = 2 * at + 1) {
            if (child + 1 < m_all.size() && m_all[child].distance > m_all[child + 1].distance)
                ++child;
            if (m_all[child].distance > last.distance)
                break;
            m_all[at] = m_all[child];
        }
        if (!m_all.empty())
            m_all[at] = last;
        return top;
    }

private:
    std::vector<Open> m_all;
};

Open seen(Cell cell, Cell goal) {
    const Cell way = cell - goal;
    return {way.x * way.x + way.y * way.y, int16_t(cell.x), int16_t(cell.y)};
}
}

PathGrid::PathGrid(int width, int height)
    : m_width(std::max(0, width))
    , m_height(std::max(0, height))
    , m_cells(size_t(m_width + 2) * size_t(m_height + 2), blocked) {
    for (int row = 0; row < m_height; ++row)
        std::fill_n(m_cells.begin() + at({0, row}), m_width, unseen);
}

void PathGrid::setWalkable(Cell cell, bool on) {
    if (isInside(cell))
        m_cells[size_t(at(cell))] = on ? unseen : blocked;
}

std::vector<Cell> PathGrid::path(Cell start, Cell goal) const {
    if (!isInside(start) || !isInside(goal))
        return {};
    constexpr Cell ways[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, -1}, {1, -1}, {-1, 1}, {1, 1}};
    constexpr int8_t isStart = 8;
    std::vector<int8_t> cameBy = m_cells; // which of the ways
    cameBy[size_t(at(goal))] = unseen;
    cameBy[size_t(at(start))] = isStart;
    Heap open;
    open.push(seen(start, goal));
    while (!open.isEmpty()) {
        Cell here = open.pop();
        if (here == goal) {
            std::vector<Cell> path{here};
            for (int way; (way = cameBy[size_t(at(here))]) != isStart; path.push_back(here))
                here = here - ways[way];
            std::reverse(path.begin(), path.end());
            return path;
        }
        for (int8_t way = 0; way < 8; ++way) {
            const Cell next = here + ways[way];
            int8_t& mark = cameBy[size_t(at(next))];
            if (mark != unseen)
                continue;
            mark = way;
            open.push(seen(next, goal));
        }
    }
    return {};
}
}
