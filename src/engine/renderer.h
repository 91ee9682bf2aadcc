// Simple shapes for what only developers see: touch areas, ranges, states. Called from inside a paint().
#pragma once
#include "engine/singleton.h"
#include "engine/types.h"

namespace canvas {
class Painter;
}

class vqRenderer : public vqSingleton<vqRenderer> {
public:
    using Point = CVector2<float>;
    using Points = std::span<const Point>;

    void drawRect(canvas::Painter&, const vqRect<float>&, vqColorF);
    void fillRect(canvas::Painter&, const vqRect<float>&, vqColorF); // spare
    void fillPolygon(canvas::Painter&, Points corners, vqColorF);
    void fillBox(canvas::Painter& painter, const std::array<Point, 4>& corners, vqColorF color) { // spare
        fillPolygon(painter, corners, color);
    }
    void drawLine(canvas::Painter&, Point from, Point to, vqColorF); // spare
    void drawLines(canvas::Painter&, Points points, vqColorF);       // spare; as dots, the larger the more there are
    void drawCircle(canvas::Painter&, Point centre, float radius, vqColorF, int segments); // spare
    // The last `share` of a clockwise turn that starts and ends at the top.
    void fillCircle(canvas::Painter&, Point centre, float radius, vqColorF, int segments, float share = 1); // spare
};
