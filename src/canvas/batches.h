// Inside of the layer: the quads of a frame, gathered into few draw calls. A quad joins an earlier batch of its kind
// where nothing that was added since lies under it, so the picture is that of the drawing order.
#pragma once
#include "canvas/cells.h"
#include "canvas/node.h"

namespace canvas {

struct GlVertex {
    Vec2 at, texture;
    uint32_t color; // premultiplied
};

class Batches {
public:
    struct Kind {
        int page;
        Shade shade;
        Rect clip;
        bool operator==(const Kind&) const = default;
    };
    struct Batch {
        Kind kind;
        std::vector<GlVertex> corners;
    };

    void clear(Vec2 window);
    void add(const Kind&, const Rect& bounds, std::span<const GlVertex>);
    std::span<const Batch> all() const { return std::span(m_batches).first(m_used); }

private:
    std::vector<Batch> m_batches; // they keep their memory from frame to frame
    size_t m_used = 0;
    Cells<uint32_t> m_latest; // the last batch that draws there
};
}
