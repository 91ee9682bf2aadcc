#include "canvas/cover.h"

namespace canvas {
namespace {
using Grid = Cells<uint8_t>;

// The squares of an ink map from which the pixels between these two get their colour.
Grid::Range squaresBetween(float one, float other, int count) {
    const auto square = [count](float pixel) { return int(std::clamp(pixel / InkMap::side, 0.f, float(count - 1))); };
    return {square(std::min(one, other) - 0.5f), square(std::max(one, other) + 0.5f) + 1};
}

Rect cellsOf(Grid::Range columns, int row) {
    return {float(columns.first) * Grid::side, float(row) * Grid::side, float(columns.end - columns.first) * Grid::side,
            Grid::side};
}
}

void Cover::clear(Vec2 window) {
    m_window = {0, 0, window.x, window.y};
    m_covered.reset(window, false);
}

bool Cover::hides(const Rect& area) const {
    const auto columns = Grid::columns(area), rows = Grid::rows(area);
    for (int y = rows.first; y < rows.end; ++y)
        for (const uint8_t isCovered : m_covered.row(y, columns))
            if (!isCovered)
                return false;
    return true;
}

void Cover::readInk(const Upright& picture, const InkMap& ink, const Rect& strip) {
    const Vec2 low = picture.pixelAt(strip.origin()), high = picture.pixelAt(strip.origin() + strip.size());
    const auto across = squaresBetween(low.x, high.x, ink.columns), down = squaresBetween(low.y, high.y, ink.rows);
    m_squares.assign(size_t(ink.columns), 0);
    uint8_t* const squares = m_squares.data();
    for (int y = down.first; y < down.end; ++y)
        std::transform(squares + across.first, squares + across.end, ink.row(y) + across.first, squares + across.first,
                       std::bit_or());
    const float step = (high.x - low.x) / strip.w;
    float left = strip.x, edge = float(Grid::columns(strip).first) * Grid::side;
    for (uint8_t& marks : m_marks) {
        const float right = std::min(edge += Grid::side, strip.right());
        const auto own = squaresBetween(low.x + (left - strip.x) * step, low.x + (right - strip.x) * step, ink.columns);
        marks = 0;
        for (int x = own.first; x < own.end; ++x)
            marks |= squares[x];
        left = right;
    }
}

// What only continues a part of the strip below makes that one higher.
void Cover::keep(const Rect& part) {
    for (Rect& below : m_parts)
        if (below.x == part.x && below.w == part.w && std::abs(below.top() - part.y) < 0.01f) {
            below.h = part.top() - below.y;
            return;
        }
    m_parts.push_back(part);
}

std::span<const Rect> Cover::add(const Upright& picture, const InkMap* ink, Tint tint, const Rect& view) {
    m_parts.clear();
    const Rect seen = picture.on.common(view);
    const auto columns = Grid::columns(seen), rows = Grid::rows(seen);
    m_marks.assign(size_t(columns.end - columns.first), InkMap::Inked);
    for (int y = rows.first; y < rows.end; ++y) {
        const Rect strip = cellsOf(columns, y).common(seen);
        if (strip.w <= 0 || strip.h <= 0)
            continue;
        if (ink)
            readInk(picture, *ink, strip);
        const std::span<uint8_t> covered = m_covered.row(y, columns);
        const auto shows = [&](size_t i) { return i < covered.size() && !covered[i] && m_marks[i] & InkMap::Inked; };
        for (size_t i = 0; i < covered.size(); ++i)
            if (const size_t first = i; shows(i)) {
                while (shows(++i)) {}
                keep(cellsOf({columns.first + int(first), columns.first + int(i)}, y).common(seen));
            }
        for (size_t i = 0; tint == Tint::Opaque && i < covered.size(); ++i)
            if (m_marks[i] == InkMap::Inked) {
                const int x = columns.first + int(i);
                const Rect cell = cellsOf({x, x + 1}, y).common(m_window);
                constexpr Vec2 toMiddle{0.4f, 0.4f}; // a pixel is drawn when its middle is inside
                covered[i] |=
                    seen.contains(cell.origin() + toMiddle) && seen.contains(cell.origin() + cell.size() - toMiddle);
            }
    }
    return m_parts;
}
}
