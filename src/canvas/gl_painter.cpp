/*
 * Collects a frame's quads and draws them at its end. Between begin() and finish(), quads() puts
 * each call's corners through the current transform and warp, drops what lies outside the clip,
 * and notes a stroke that refers to a range of m_corners. finish() goes through the strokes from
 * front to back to leave out what is covered, then batches the rest in painting order and sends it
 * to GL. Clips and warps are stacks, so each push needs its pop. Everything here needs the GL
 * context to be current.
 */
#include "canvas/gl_painter.h"
#include <GLES2/gl2.h>
#include <ranges>

namespace canvas {
namespace {

// Software GL cuts a draw call after 1023 corners, in the middle of a quad, and from there on sees no rectangles.
constexpr size_t mostQuads = 170;
// In pixels, on each side of the window.
constexpr float mostMargin = 512;
constexpr float largeArea = 80 * 80; // from here on it pays to spare pixels, even if that takes more quads and batches
constexpr uint32_t white = 0xFFFFFFFF;

// Multiplies the colour by its alpha, as the blend function set in the constructor expects. Adding
// 127 rounds to the nearest: 200 at alpha 128 gives 25727 / 255 = 100. Red lies in the lowest
// byte.
uint32_t packed(Rgba c) {
    const auto part = [&](uint32_t v, int shift) { return (v * c.a + 127) / 255 << shift; };
    return uint32_t(c.a) << 24 | part(c.b, 16) | part(c.g, 8) | part(c.r, 0);
}

bool isLarge(const Rect& bounds) { return bounds.w * bounds.h >= largeArea; }

// Rounds the edges and not the size, so that neighbours with a common edge still share it. From
// 0.4 to 1.6 becomes 0 to 2, although the width alone would round to 1.
Rect onWholePixels(const Rect& r) {
    const float x = std::round(r.x), y = std::round(r.y);
    return {x, y, std::round(r.right()) - x, std::round(r.top()) - y};
}

// Of one quad that stands upright, perhaps mirrored, and has one colour.
std::optional<Upright> uprightOf(std::span<const GlVertex> c, Vec2 pageSize) {
    // Corners come in rows: 0 and 1 share one y, 2 and 3 the other; 0 and 2 share one x, 1 and 3
    // the other. The comparison is exact, so a slightly turned quad doesn't pass.
    const auto isUpright = [&](Vec2 GlVertex::*of) {
        return (c[0].*of).y == (c[1].*of).y && (c[2].*of).y == (c[3].*of).y && (c[0].*of).x == (c[2].*of).x &&
               (c[1].*of).x == (c[3].*of).x;
    };
    if (c.size() != 4 || !isUpright(&GlVertex::at) || !isUpright(&GlVertex::texture) ||
        std::ranges::count(c, c[0].color, &GlVertex::color) != 4)
        return std::nullopt;
    // Finds the lower left corner by position, as mirroring moves it: mirrored in x it is corner
    // 1, and its opposite is 3 - 1 = 2. The texture places come from the same two corners and so
    // keep the mirroring.
    const size_t low = (c[0].at.x > c[1].at.x ? 1 : 0) + (c[0].at.y > c[2].at.y ? 2 : 0), high = 3 - low;
    const Vec2 size = c[high].at - c[low].at;
    return Upright{{c[low].at.x, c[low].at.y, size.x, size.y}, c[low].texture * pageSize, c[high].texture * pageSize};
}
}

GlPainter::GlPainter() {
    std::vector<uint16_t> indices;
    // Each quad is two triangles that share the side from corner 1 to 2. The indices never change,
    // so one buffer serves all draw calls.
    for (size_t quad = 0; quad < mostQuads; ++quad)
        for (int corner : {0, 1, 2, 2, 1, 3})
            indices.push_back(uint16_t(quad * 4 + size_t(corner)));
    glGenBuffers(1, &m_indices);
    glGenBuffers(1, &m_buffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ARRAY_BUFFER, m_buffer);
    glEnableVertexAttribArray(GlPrograms::Corner);
    glEnableVertexAttribArray(GlPrograms::Tint);
    // GL remembers the buffer that is bound at this call, so m_buffer must be bound before. The
    // four floats are the place and the texture place.
    glVertexAttribPointer(GlPrograms::Corner, 4, GL_FLOAT, GL_FALSE, sizeof(GlVertex), nullptr);
    glVertexAttribPointer(GlPrograms::Tint, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(GlVertex),
                          reinterpret_cast<void*>(offsetof(GlVertex, color)));
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glClearColor(0, 0, 0, 1);
    GLint largest[2] = {};
    glGetIntegerv(GL_MAX_VIEWPORT_DIMS, largest);
    m_largestViewport = {float(largest[0]), float(largest[1])};
}

GlPainter::~GlPainter() {
    glDeleteBuffers(1, &m_indices);
    glDeleteBuffers(1, &m_buffer);
}

// --- what the frame wants ---

void GlPainter::begin(Vec2 window, const Rect& pixels) {
    // m_pixels and m_window have to be set first, as pixelsOf() below divides by the window's
    // size; neither size may be 0.
    m_pixels = pixels;
    m_view = m_window = {0, 0, window.x, window.y};
    m_clips.clear();
    m_warps.clear();
    m_corners.clear();
    m_strokes.clear();
    // What reaches out of the viewport is cut into slow triangles, so that is larger than the window.
    const Vec2 spare = (m_largestViewport - pixels.size()) / 2;
    // Half the room that the largest viewport leaves, on the tighter axis. With a limit of 2048
    // and a surface of 1920 by 1080 it is 64 pixels, with 4096 it would be 1088 and is held at
    // 512.
    const float margin = std::floor(std::clamp(std::min(spare.x, spare.y), 0.f, mostMargin));
    const Vec2 around{margin * window.x / pixels.w, margin * window.y / pixels.h};
    m_viewport = {-around.x, -around.y, window.x + 2 * around.x, window.y + 2 * around.y};
    const Rect viewport = pixelsOf(m_viewport);
    glViewport(int(viewport.x), int(viewport.y), int(viewport.w), int(viewport.h));
}

Rect GlPainter::pixelsOf(const Rect& points) const {
    const float x = m_pixels.w / m_window.w, y = m_pixels.h / m_window.h;
    return onWholePixels({m_pixels.x + points.x * x, m_pixels.y + points.y * y, points.w * x, points.h * y});
}

// Takes four corners for each quad, in the row order that the index buffer expects.
void GlPainter::quads(const Texture& texture, std::span<const Vertex> corners, Shade shade) {
    if (corners.size() < 4)
        return;
    const size_t first = m_corners.size();
    m_corners.resize(first + corners.size());
    GlVertex* to = m_corners.data() + first;
    // Starts as opaque white, like `pack`, and a colour is packed again only when it differs from
    // that of the corner before.
    Rgba color;
    uint32_t pack = white, common = white;
    Vec2 low{INFINITY, INFINITY}, high = -low;
    for (const Vertex& corner : corners) {
        Vec2 at = m_place(corner.at);
        // Only the topmost warp applies; an empty function on top switches warping off until it is
        // popped.
        if (!m_warps.empty() && m_warps.back())
            at = m_warps.back()(at);
        // `common` stays white only if all packed colours are white, which later allows the
        // cheaper untinted shade.
        if (corner.color != color)
            common &= pack = packed(color = corner.color);
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        *to++ = {at, corner.texture, pack};
    }
    const Rect clip = m_clips.empty() ? m_window : onWholePixels(m_view);
    const Rect bounds = Rect{low.x, low.y, high.x - low.x, high.y - low.y}.common(clip);
    // Endless bounds, or none inside the clip: the corners just added are taken back, and no
    // picture is ordered.
    if (!std::isfinite(high.x - low.x + high.y - low.y) || bounds.w <= 0 || bounds.h <= 0)
        return m_corners.resize(first);

    TextureStore& store = TextureStore::the();
    // Page -1 stands until moveToPage() finds the real one; a plain colour keeps it, and draw()
    // then binds no texture.
    Stroke stroke{&texture, 0, {-1, shade, clip}, bounds, first, corners.size(), common != white};
    if (&texture == &store.white() && shade == Shade::None)
        stroke.texture = nullptr;
    else {
        stroke.halvings = store.halvingsFor(texture, shrink(m_place, texture, corners));
        store.order(texture, stroke.halvings, TextureStore::Need::Now);
    }
    m_strokes.push_back(stroke);
}

// Remembers the old view and narrows the current one, so a nested clip can never show more than
// the one around it.
void GlPainter::pushClip(const Rect& world) { m_clips.push_back(std::exchange(m_view, m_view.common(world))); }

void GlPainter::popClip() {
    m_view = m_clips.back();
    m_clips.pop_back();
}

void GlPainter::pushWarp(std::function<Vec2(Vec2)> warp) { m_warps.push_back(std::move(warp)); }
void GlPainter::popWarp() { m_warps.pop_back(); }

// --- what is left of it ---

void GlPainter::moveToPage(Stroke& stroke, TextureStore::StandIn standIn) {
    // Turns places within the picture, 0 to 1, into places on its page. A picture 128 wide at 256
    // on a page of 1024 takes 0.5 to 0.25 + 0.5 * 0.125 = 0.3125. It may run just once for each
    // stroke and has to precede trim(), which reckons in page pixels.
    TextureStore& store = TextureStore::the();
    const auto [page, on] = store.place(*stroke.texture, stroke.halvings, standIn);
    const Vec2 size = store.pageAt(page).size;
    const Vec2 from{on.x / size.x, on.y / size.y}, stretch{on.w / size.x, on.h / size.y};
    for (GlVertex& corner : cornersOf(stroke))
        corner.texture = from + corner.texture * stretch;
    stroke.kind.page = page;
}

void GlPainter::trim(Stroke& stroke) {
    const Page* page = stroke.texture ? &TextureStore::the().pageAt(stroke.kind.page) : nullptr;
    const Vec2 pageSize = page ? page->size : Vec2{1, 1};
    const std::optional<Upright> upright = uprightOf(cornersOf(stroke), pageSize);
    if (!upright)
        return;
    // Copied now, because the corners appended below can move the whole vector.
    const uint32_t color = m_corners[stroke.first].color;
    const Cover::Tint tint = color >> 24 == 255 ? Cover::Tint::Opaque : Cover::Tint::Sheer;
    // The new corners go to the end and the stroke is pointed at them; the old ones lie unused
    // until the next begin(). If no part is left, the count is 0 and finish() skips the stroke.
    stroke.first = m_corners.size();
    for (const Rect& part : m_cover.add(*upright, page ? &page->ink : nullptr, tint, stroke.kind.clip))
        for (const float y : {part.y, part.top()})
            for (const float x : {part.x, part.right()}) {
                const Vec2 pixel = upright->pixelAt({x, y});
                m_corners.push_back({{x, y}, {pixel.x / pageSize.x, pixel.y / pageSize.y}, color});
            }
    stroke.count = m_corners.size() - stroke.first;
}

void GlPainter::finish(TextureStore::StandIn standIn) {
    TextureStore::the().receive();
    m_cover.clear(m_window.size());
    // What was noted last lies on top, so by going backwards m_cover already knows what is in
    // front of each stroke.
    for (Stroke& stroke : m_strokes | std::views::reverse) {
        if (m_cover.hides(stroke.bounds)) { // behind a loading page no frame waits for a picture
            stroke.count = 0;
            continue;
        }
        if (stroke.texture)
            moveToPage(stroke, standIn);
        // Has to be read before the shade is replaced by a cheaper one below.
        const bool isPlain = stroke.kind.shade == Shade::None; // of another shade nobody knows where it draws
        if (isPlain && isLarge(stroke.bounds))
            trim(stroke);
        if (!stroke.texture)
            stroke.kind.shade = flatShade();
        else if (isPlain && !stroke.isTinted)
            stroke.kind.shade = untintedShade();
    }
    m_batches.clear(m_window.size());
    // Forwards again: the batches must receive the strokes in painting order.
    for (const Stroke& stroke : m_strokes)
        if (stroke.count > 0)
            m_batches.add(stroke.kind, stroke.bounds, cornersOf(stroke));

    m_drawCalls = 0;
    // glClear() respects the scissor, which the last frame's draw may have left on.
    glDisable(GL_SCISSOR_TEST);
    glClear(GL_COLOR_BUFFER_BIT);
    for (const auto& [kind, corners] : m_batches.all())
        draw(kind, corners);
}

// --- drawing ---

void GlPainter::draw(const Batches::Kind& kind, std::span<const GlVertex> corners) {
    m_programs.use(kind.shade, m_viewport);
    if (kind.page >= 0)
        glBindTexture(GL_TEXTURE_2D, TextureStore::the().pageAt(kind.page).texture);
    // Without a scissor only if the clip is the whole window and points coincide with pixels.
    if (kind.clip == m_window && m_pixels == m_window)
        glDisable(GL_SCISSOR_TEST);
    else {
        glEnable(GL_SCISSOR_TEST);
        const Rect clip = pixelsOf(kind.clip);
        glScissor(int(clip.x), int(clip.y), int(clip.w), int(clip.h));
    }
    while (!corners.empty()) {
        // At most 170 quads, 1020 indices. Each piece is loaded to the buffer's start, so the same
        // indices fit again.
        const auto some = corners.first(std::min(corners.size(), mostQuads * 4));
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(some.size_bytes()), some.data(), GL_STREAM_DRAW);
        glDrawElements(GL_TRIANGLES, GLsizei(some.size() / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
        corners = corners.subspan(some.size());
        ++m_drawCalls;
    }
}

void GlPainter::warmUp() {
    // One quad of alpha 0, which changes no pixel with the usual blending but makes the renderer
    // use the program.
    constexpr GlVertex dot[] = {{{0, 0}, {}, 0}, {{1, 0}, {}, 0}, {{0, 1}, {}, 0}, {{1, 1}, {}, 0}};
    TextureStore& store = TextureStore::the();
    while (const std::optional<Shade> shade = m_programs.unused()) // finish() clears the window afterwards
        draw({store.place(store.white(), 0, TextureStore::StandIn::Never).page, *shade, m_window}, dot);
}
}
