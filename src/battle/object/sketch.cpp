/*
 * Turns a box into four corners and a circle into a ring of 32, and hands them to the painter as
 * one shape.
 */
#include "battle/object/sketch.h"
#include "battle/object/field.h"

namespace battle {

void sketchBox(canvas::Painter& painter, const vqRect<float>& box, vqColorF color, bool filled) {
    const Vec2 corners[] = {{box.x1, box.y1}, {box.x2, box.y1}, {box.x2, box.y2}, {box.x1, box.y2}};
    painter.shape(corners, color.bytes(), filled);
}

void sketchCircle(canvas::Painter& painter, Vec2 middle, float radius, vqColorF color, bool filled) {
    std::array<Vec2, 32> corners;
    // Corner 8 lies a quarter turn on; 31 is the last, so the first isn't repeated.
    for (size_t i = 0; i < corners.size(); ++i) {
        const float angle = 2 * pi * float(i) / corners.size();
        corners[i] = middle + Vec2{std::cos(angle), std::sin(angle)} * radius;
    }
    painter.shape(corners, color.bytes(), filled);
}
}
