#include "engine/renderer.h"
#include "canvas/paint.h"
#include <numbers>

using canvas::Painter;

namespace {
constexpr float turn = 2 * std::numbers::pi_v<float>;

std::array<CVector2<float>, 4> corners(const vqRect<float>& r) {
    return {{{r.x1, r.y1}, {r.x2, r.y1}, {r.x2, r.y2}, {r.x1, r.y2}}};
}
CVector2<float> rim(CVector2<float> centre, float radius, float angle) { // clockwise from the top
    return {centre.x + radius * std::sin(angle), centre.y + radius * std::cos(angle)};
}
}

void vqRenderer::drawRect(Painter& painter, const vqRect<float>& rect, vqColorF color) {
    painter.shape(corners(rect), color.bytes(), false);
}
void vqRenderer::fillRect(Painter& painter, const vqRect<float>& rect, vqColorF color) {
    painter.shape(corners(rect), color.bytes(), true);
}
void vqRenderer::fillPolygon(Painter& painter, Points points, vqColorF color) {
    if (points.size() >= 3)
        painter.shape(points, color.bytes(), true);
}
void vqRenderer::drawLine(Painter& painter, Point from, Point to, vqColorF color) {
    painter.line(from, to, color.bytes());
}
void vqRenderer::drawLines(Painter& painter, Points points, vqColorF color) {
    painter.dots(points, float(points.size()), color.bytes());
}

void vqRenderer::drawCircle(Painter& painter, Point centre, float radius, vqColorF color, int segments) {
    if (segments < 3)
        return;
    std::vector<Point> points;
    for (int i = 0; i < segments; ++i)
        points.push_back(rim(centre, radius, turn / 4 - float(i) * turn / float(segments)));
    painter.shape(points, color.bytes(), false);
}

void vqRenderer::fillCircle(Painter& painter, Point centre, float radius, vqColorF color, int segments, float share) {
    if (segments < 3 || !(share > 0))
        return;
    // The last of the segments falls on the first.
    for (int i = 1; i < segments; ++i) {
        const float from = float(i - 1) * turn / float(segments - 1), to = float(i) * turn / float(segments - 1);
        if (from >= (1 - share) * turn - 1e-4f) {
            const Point slice[] = {centre, rim(centre, radius, from), rim(centre, radius, to)};
            painter.shape(slice, color.bytes(), true);
        }
    }
}
