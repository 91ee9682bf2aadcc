// The one seam of pictures, glyphs, gauges and skeletons. It batches by texture page and shade, in drawing order.
#pragma once
#include "canvas/node.h"

namespace canvas {

class Texture;

struct Vertex {
    Vec2 at;      // in the painting node's own space
    Vec2 texture; // 0..1 over the texture, y down
    Rgba color;   // not premultiplied
};

class Painter {
public:
    virtual ~Painter() = default;

    // Four vertices each: the corners in the order lower left, lower right, upper left, upper right, or any other quad
    // whose second and third corner are shared by both triangles.
    virtual void quads(const Texture&, std::span<const Vertex>, Shade = Shade::None) = 0;
    void line(Vec2 from, Vec2 to, Rgba, float width = 1);
    void shape(std::span<const Vec2> corners, Rgba, bool filled); // convex when filled
    void dots(std::span<const Vec2>, float size, Rgba);

    void setPlace(const Affine& world) { m_place = world; } // set by the tree before each paint()
    const Affine& place() const { return m_place; }
    const Rect& view() const { return m_view; } // what can be seen, in window points
    // Everything drawn until the matching popClip() is cut at this window rectangle; nested ones intersect.
    virtual void pushClip(const Rect& world) = 0;
    virtual void popClip() = 0;
    // Moves every vertex until popWarp(); null for none.
    virtual void pushWarp(std::function<Vec2(Vec2 world)>) = 0;
    virtual void popWarp() = 0;

    std::vector<std::pair<Node*, Affine>> last; // what asked to be drawn above everything, with its parent's place
    bool drawingLast = false;

protected:
    Affine m_place;
    Rect m_view;
};

// A fragment program from a file that names it; Shade::None and one log line when it can't be used. The same file
// always answers the same shade.
Shade shade(Name fragmentFile);
Shade shadeFromText(Name name, std::string fragment);
void setUniform(Shade, Name uniform, float value);
}
