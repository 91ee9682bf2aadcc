// The plain shapes that debug switches draw.
#pragma once
#include "canvas/paint.h"
#include "engine/types.h"

namespace battle {
void sketchBox(canvas::Painter&, const vqRect<float>&, vqColorF, bool filled = false);
void sketchCircle(canvas::Painter&, canvas::Vec2 middle, float radius, vqColorF, bool filled = false);
constexpr canvas::Rect anywhere{-1e5f, -1e5f, 2e5f, 2e5f}; // the ink of a node that may sketch
}
