#include "canvas/batches.h"

namespace canvas {

void Batches::clear(Vec2 window) {
    m_used = 0;
    m_latest.reset(window, 0);
}

void Batches::add(const Kind& kind, const Rect& bounds, std::span<const GlVertex> corners) {
    const auto columns = m_latest.columns(bounds), rows = m_latest.rows(bounds);
    uint32_t index = 0;
    for (int y = rows.first; y < rows.end; ++y)
        for (const uint32_t latest : m_latest.row(y, columns))
            index = std::max(index, latest);
    while (index < m_used && m_batches[index].kind != kind)
        ++index;
    if (index == m_used) {
        m_batches.resize(std::max(m_batches.size(), ++m_used));
        m_batches[index].kind = kind;
        m_batches[index].corners.clear();
    }
    for (int y = rows.first; y < rows.end; ++y)
        std::ranges::fill(m_latest.row(y, columns), index);
    std::vector<GlVertex>& all = m_batches[index].corners;
    all.insert(all.end(), corners.begin(), corners.end());
}
}
