// A picture that a node paints many times, without a node for each.
#pragma once
#include "canvas/paint.h"
#include "canvas/picture.h"

namespace puzzle {

class Stamp {
public:
    Stamp() = default;
    explicit Stamp(const std::string& name, float size = 1); // of "ui/NAME.png"
    void paint(canvas::Painter& painter, canvas::Vec2 middle, canvas::Scale size = 1, float opacity = 1,
               float turn = 0) const;                                                                      // clockwise
    void paintPart(canvas::Painter& painter, canvas::Vec2 middle, canvas::Rect part, float opacity) const; // of 0..1

private:
    canvas::Ptr<canvas::Texture> m_texture;
    canvas::Vec2 m_half;
};
}
