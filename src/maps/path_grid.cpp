#include "maps/path_grid.h"

namespace maps {
namespace {

struct Open {
    float distance;
    Cell cell;
};

// Its order among equal distances decides which way people take, so it stands here and not in the standard library.
class Heap {
public:
    bool isEmpty() const { return m_all.empty(); }

    void push(Open entry) {
        size_t at = m_all.size();
        m_all.push_back(entry);
        for (; at > 0 && m_all[(at - 1) / 2].distance > entry.distance; at = (at - 1) / 2)
            std::swap(m_all[at], m_all[(at - 1) / 2]);
    }

    Cell pop() {
        std::swap(m_all.front(), m_all.back());
        const Cell top = m_all.back().cell;
        m_all.pop_back();
        for (size_t at = 0, child = 1; child < m_all.size(); at = child, child = 2 * at + 1) {
            if (child + 1 < m_all.size() && m_all[child].distance > m_all[child + 1].distance)
                ++child;
            if (m_all[child].distance > m_all[at].distance)
                break;
            std::swap(m_all[at], m_all[child]);
        }
        return top;
    }

private:
    std::vector<Open> m_all;
};

float distance(Cell a, Cell b) {
    const int x = a.x - b.x, y = a.y - b.y;
    return float(std::sqrt(double(x * x + y * y)));
}
}

PathGrid::PathGrid(int width, int height)
    : m_width(std::max(0, width))
    , m_height(std::max(0, height))
    , m_walkable(size_t(m_width) * size_t(m_height), true) {}

void PathGrid::setWalkable(Cell cell, bool on) {
    if (isInside(cell))
        m_walkable[at(cell)] = on;
}

std::vector<Cell> PathGrid::path(Cell start, Cell goal) const {
    if (!isInside(start) || !isInside(goal))
        return {};
    constexpr Cell ways[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, -1}, {1, -1}, {-1, 1}, {1, 1}};
    constexpr int8_t unseen = -1, isStart = 8;
    std::vector<int8_t> cameBy(m_walkable.size(), unseen); // which of the ways
    cameBy[at(start)] = isStart;
    Heap open;
    open.push({0, start});
    while (!open.isEmpty()) {
        Cell here = open.pop();
        if (here == goal) {
            std::vector<Cell> path{here};
            for (int way; (way = cameBy[at(here)]) != isStart; path.push_back(here))
                here = here - ways[way];
            std::reverse(path.begin(), path.end());
            return path;
        }
        for (int8_t way = 0; way < 8; ++way) {
            const Cell next = here + ways[way];
            if (!isInside(next) || cameBy[at(next)] != unseen || !(m_walkable[at(next)] || next == goal))
                continue;
            cameBy[at(next)] = way;
            open.push({distance(next, goal), next});
        }
    }
    return {};
}
}
