#include "canvas/paint.h"
#include "canvas/picture.h"

namespace canvas {

void Painter::line(Vec2 from, Vec2 to, Rgba color, float width) {
    const Vec2 way = to - from;
    const float length = way.length();
    if (length == 0)
        return dots(std::array{from}, width, color);
    const Vec2 side = Vec2{-way.y, way.x} * (width / 2 / length);
    const Vertex corners[] = {
        {from - side, {}, color}, {to - side, {}, color}, {from + side, {}, color}, {to + side, {}, color}};
    quads(textures::white(), corners);
}

void Painter::shape(std::span<const Vec2> corners, Rgba color, bool filled) {
    if (corners.size() < 2)
        return;
    if (!filled) {
        for (size_t i = 0; i < corners.size(); ++i)
            line(corners[i], corners[(i + 1) % corners.size()], color);
        return;
    }
    for (size_t i = 1; i + 1 < corners.size(); ++i) { // a fan; a triangle is a quad with two equal corners
        const Vertex quad[] = {
            {corners[0], {}, color}, {corners[i], {}, color}, {corners[i + 1], {}, color}, {corners[i + 1], {}, color}};
        quads(textures::white(), quad);
    }
}

void Painter::dots(std::span<const Vec2> places, float size, Rgba color) {
    const float r = size / 2;
    for (Vec2 p : places) {
        const Vertex quad[] = {{p + Vec2{-r, -r}, {}, color},
                               {p + Vec2{r, -r}, {}, color},
                               {p + Vec2{-r, r}, {}, color},
                               {p + Vec2{r, r}, {}, color}};
        quads(textures::white(), quad);
    }
}
}
