// Inside of the layer: the painter of GL ES 2. It first notes all that a frame wants, while other threads decode what
// is new in it. Then it leaves out what is clear or covered, and draws the rest in few batches.
#pragma once
#include "canvas/batches.h"
#include "canvas/cover.h"
#include "canvas/gl_programs.h"
#include "canvas/paint.h"
#include "canvas/textures.h"

namespace canvas {

class GlPainter : public Painter {
public:
    GlPainter();
    ~GlPainter() override;
    void begin(Vec2 window, const Rect& pixels); // those of the surface that the window's points are stretched over
    void warmUp(); // right after begin(): the renderer compiles its programs now, and not in the middle of the game
    void finish(TextureStore::StandIn);
    int drawCalls() const { return m_drawCalls; } // of the last finished frame

    void quads(const Texture&, std::span<const Vertex>, Shade) override;
    void pushClip(const Rect& world) override;
    void popClip() override;
    void pushWarp(std::function<Vec2(Vec2)>) override;
    void popWarp() override;

private:
    struct Stroke {             // one call of quads()
        const Texture* texture; // null: a plain colour
        int halvings;
        Batches::Kind kind;
        Rect bounds;
        size_t first, count; // of m_corners
        bool isTinted;
    };

    std::span<GlVertex> cornersOf(const Stroke& stroke) {
        return std::span(m_corners).subspan(stroke.first, stroke.count);
    }
    Rect pixelsOf(const Rect& points) const;
    void moveToPage(Stroke&, TextureStore::StandIn);
    void trim(Stroke&);
    void draw(const Batches::Kind&, std::span<const GlVertex>);

    Rect m_window, m_viewport; // in points
    Rect m_pixels;
    Vec2 m_largestViewport;
    std::vector<Rect> m_clips;
    std::vector<std::function<Vec2(Vec2)>> m_warps;
    std::vector<GlVertex> m_corners;
    std::vector<Stroke> m_strokes;
    Cover m_cover;
    Batches m_batches;
    GlPrograms m_programs;
    unsigned m_indices = 0, m_buffer = 0;
    int m_drawCalls = 0;
};
}
