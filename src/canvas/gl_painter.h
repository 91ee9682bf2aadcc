// Inside of the layer: the painter of GL ES 2.
#pragma once
#include "canvas/paint.h"

namespace canvas {

class GlPainter : public Painter {
public:
    GlPainter();
    ~GlPainter() override;
    void begin(Vec2 window);
    void finish();
    int drawCalls() const { return m_drawCalls; }

    void quads(const Texture&, std::span<const Vertex>, Shade) override;
    void pushClip(const Rect& world) override;
    void popClip() override;
    void pushWarp(std::function<Vec2(Vec2)>) override;
    void popWarp() override;

private:
    struct GlVertex {
        float x, y, u, v;
        uint32_t color;
    };
    struct Program {
        unsigned id = 0;
        int window = -1;
    };
    static constexpr size_t mostQuads = 16000;

    void take(int page, Shade, std::span<const Vertex>, Vec2 from, Vec2 stretch);
    void flush();
    const Program& program(Shade);

    Vec2 m_window;
    std::vector<GlVertex> m_vertices;
    int m_page = -1;
    Shade m_shade = Shade::None;
    bool m_tinted = false; // some vertex has another colour than white
    std::vector<Rect> m_clips;
    std::vector<std::function<Vec2(Vec2)>> m_warps;
    std::vector<Program> m_programs;
    unsigned m_indices = 0, m_buffer = 0;
    int m_drawCalls = 0;
};
}
