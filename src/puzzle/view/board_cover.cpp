#include "puzzle/view/board_cover.h"

using namespace canvas;

namespace puzzle {
bool BoardCover::init(const Places& places) {
    constexpr float side = 64; // of the picture
    m_places = places;
    m_black = Stamp("blacklayer", 1 / side);
    return true;
}

void BoardCover::paint(Painter& painter) {
    const float darkness = 0.5f * float(opacity()) / 255;
    const auto darken = [&](Vec2 from, Vec2 to) {
        m_black.paint(painter, (from + to) / 2, {std::abs(to.x - from.x), std::abs(to.y - from.y)}, darkness);
    };
    const auto corner = [&](int x, int y) { // of the outermost cells, which hold no blocks, only the inner half counts
        return m_places.at(std::clamp(float(x) - 0.5f, 0.f, columns - 1.f),
                           std::clamp(float(y) - 0.5f, 0.f, rows - 1.f));
    };
    const Vec2 first = corner(0, 0), last = corner(columns, rows), window = size();
    darken({0, 0}, {first.x, window.y});
    darken({last.x, 0}, window);
    darken(first, {last.x, std::max(window.y, first.y)});
    darken({first.x, std::min(0.f, last.y)}, last);
    for (int x = 0; x < columns; ++x)
        for (int y = 0; y < rows; ++y)
            if (isDark({x, y}))
                darken(corner(x, y), corner(x + 1, y + 1));
}
}
