// Inside of the layer: something known about each square of the window.
#pragma once
#include "canvas/geometry.h"

namespace canvas {

template<class T> class Cells {
public:
    static constexpr float side = 32;
    struct Range {
        int first, end;
    };
    // Of what lies within the window.
    static Range columns(const Rect& r) { return between(r.x, r.right()); }
    static Range rows(const Rect& r) { return between(r.y, r.top()); }

    void reset(Vec2 window, T value) {
        m_columns = between(0, window.x).end + 1; // sums of floats may end just beyond it
        m_all.assign(size_t(m_columns * (between(0, window.y).end + 1)), value);
    }
    std::span<T> row(int y, Range x) { return {m_all.data() + y * m_columns + x.first, size_t(x.end - x.first)}; }
    std::span<const T> row(int y, Range x) const { return const_cast<Cells*>(this)->row(y, x); }

private:
    static Range between(float low, float high) {
        const int last = int(high / side);
        return {int(low / side), float(last) * side < high ? last + 1 : last};
    }

    int m_columns = 0;
    std::vector<T> m_all;
};
}
