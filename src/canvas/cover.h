// Inside of the layer: which cells of the window something opaque covers. It learns a frame from the top down, and
// tells what is left to draw of each picture.
#pragma once
#include "canvas/cells.h"
#include "canvas/texture_copy.h"

namespace canvas {

// An upright rectangle of the window, and the pixels of a page at its lower left and upper right corner.
struct Upright {
    Rect on;
    Vec2 fromLow, fromHigh;
    Vec2 pixelAt(Vec2 point) const {
        return fromLow + (fromHigh - fromLow) * Vec2{(point.x - on.x) / on.w, (point.y - on.y) / on.h};
    }
};

class Cover {
public:
    void clear(Vec2 window);
    bool hides(const Rect&) const;

    // The parts within `view` that are neither clear nor covered. `ink` is null for a plain colour. Unless it is tinted
    // sheer, its opaque cells cover what comes later. The answer holds until the next call.
    enum class Tint { Opaque, Sheer };
    std::span<const Rect> add(const Upright&, const InkMap* ink, Tint, const Rect& view);

private:
    void readInk(const Upright&, const InkMap&, const Rect& strip);
    void keep(const Rect& part);

    Rect m_window;
    Cells<uint8_t> m_covered;
    std::vector<uint8_t> m_squares, m_marks; // of one strip: for each column of the ink map, and for each cell
    std::vector<Rect> m_parts;
};
}
