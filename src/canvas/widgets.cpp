// Nine-slices, gauges, clips and the rest of the picture family.
#include "canvas/gl_programs.h"
#include "canvas/paint.h"
#include "canvas/picture.h"
#include "canvas/text.h"
#include <numbers>

namespace canvas {
namespace {

// The rectangle `from` of the texture, in pixels from the top left, over the rectangle `to` of the node.
void quad(Painter& painter, const Texture& texture, Rect from, Rect to, Rgba color, Shade shade) {
    const Vec2 all = texture.size();
    const float left = from.x / all.x, right = from.right() / all.x, top = from.y / all.y, low = from.top() / all.y;
    const Vertex corners[] = {{{to.x, to.y}, {left, low}, color},
                              {{to.right(), to.y}, {right, low}, color},
                              {{to.x, to.top()}, {left, top}, color},
                              {{to.right(), to.top()}, {right, top}, color}};
    painter.quads(texture, corners, shade);
}

// Where the two inner borders of one axis stand when it is `length` long. Borders that don't fit are squeezed.
std::pair<float, float> borders(float first, float last, float length) {
    const float both = first + last;
    if (both <= length || both <= 0)
        return {first, length - last};
    return {length * first / both, length * first / both};
}
}

NineSlice::NineSlice() { Node::setAnchor({0.5f, 0.5f}); }

Ptr<NineSlice> NineSlice::find(Name file, Rect pixels, Rect inner) { return of(textures::get(file), pixels, inner); }

Ptr<NineSlice> NineSlice::of(Ptr<Texture> texture, Rect pixels, Rect inner) {
    if (!texture)
        return nullptr;
    Ptr<NineSlice> slice = build<NineSlice>();
    slice->m_texture = std::move(texture);
    slice->m_pixels = pixels;
    slice->m_inner = inner;
    slice->setSize(pixels.size());
    return slice;
}

void NineSlice::paint(Painter& painter) {
    const Rgba color = tint();
    const float w = size().x, h = size().y;
    if (!m_texture || color.a == 0 || w <= 0 || h <= 0)
        return;
    const float right = std::max(0.f, m_pixels.w - m_inner.right()), low = std::max(0.f, m_pixels.h - m_inner.top());
    const auto [x1, x2] = borders(m_inner.x, right, w);
    const auto [y1, y2] = borders(m_inner.y, low, h); // from the top, like the pixels
    const float u[] = {0, m_inner.x, m_pixels.w - right, m_pixels.w},
                v[] = {0, m_inner.y, m_pixels.h - low, m_pixels.h};
    const float x[] = {0, x1, x2, w}, y[] = {0, y1, y2, h};
    const Affine place = painter.place();
    if (m_flipX || m_flipY)
        painter.setPlace(place *
                         Affine{m_flipX ? -1.f : 1.f, 0, 0, m_flipY ? -1.f : 1.f, m_flipX ? w : 0, m_flipY ? h : 0});
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const float cw = x[column + 1] - x[column], ch = y[row + 1] - y[row];
            if (cw > 0 && ch > 0)
                quad(painter, *m_texture,
                     {m_pixels.x + u[column], m_pixels.y + v[row], u[column + 1] - u[column], v[row + 1] - v[row]},
                     {x[column], h - y[row + 1], cw, ch}, color, shade());
        }
    painter.setPlace(place);
}

Gauge::Gauge() { Node::setAnchor({0.5f, 0.5f}); }

Ptr<Gauge> Gauge::bar(Ptr<Picture> picture, Vec2 from, Vec2 grow) {
    Ptr<Gauge> gauge = build<Gauge>();
    if (picture) {
        gauge->setSize(picture->size());
        gauge->setColor(picture->color());
        gauge->setOpacity(picture->opacity());
    }
    gauge->m_picture = std::move(picture);
    gauge->m_from = from;
    gauge->m_grow = grow;
    return gauge;
}

Ptr<Gauge> Gauge::ring(Ptr<Picture> picture) {
    Ptr<Gauge> gauge = bar(std::move(picture), {}, {});
    gauge->m_ring = true;
    return gauge;
}

void Gauge::setPercent(float percent) { m_percent = std::isnan(percent) ? 0 : std::clamp(percent, 0.f, 100.f); }

void Gauge::paint(Painter& painter) {
    if (!m_picture || !m_picture->texture() || m_percent <= 0)
        return;
    const Texture& texture = *m_picture->texture();
    const Rect all = m_picture->pixels();
    const float part = m_percent / 100;
    const Rgba color = tint();
    if (!m_ring) {
        const Vec2 share{m_grow.x > 0 ? part : 1, m_grow.y > 0 ? part : 1}; // of the picture, around m_from
        const Vec2 start = m_from * (Vec2{1, 1} - share);
        return quad(
            painter, texture,
            {all.x + start.x * all.w, all.y + (1 - start.y - share.y) * all.h, share.x * all.w, share.y * all.h},
            {start.x * size().x, start.y * size().y, share.x * size().x, share.y * size().y}, color, shade());
    }
    // A fan of slices from the middle to the edge of the square, with a stop at each of its corners.
    const auto rim = [](float turn) { // 0..1 clockwise from the top
        const float angle = turn * 2 * std::numbers::pi_v<float>;
        const Vec2 way{std::sin(angle), std::cos(angle)};
        return Vec2{0.5f, 0.5f} + way * (0.5f / std::max(std::abs(way.x), std::abs(way.y)));
    };
    const auto corner = [&](Vec2 p) {
        return Vertex{p * size(),
                      {(all.x + p.x * all.w) / texture.size().x, (all.y + (1 - p.y) * all.h) / texture.size().y},
                      color};
    };
    constexpr float stops[] = {0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
    for (int i = 0; i < 5 && stops[i] < part; ++i) {
        const Vertex end = corner(rim(std::min(part, stops[i + 1])));
        const Vertex slice[] = {corner({0.5f, 0.5f}), corner(rim(stops[i])), end, end};
        painter.quads(texture, slice, shade());
    }
}

void ClipBox::setRegion(Rect region) {
    m_region = region;
    m_wraps = true;
}
void ClipBox::open(Painter& painter) { painter.pushClip(worldPlacement()(m_region)); }
void ClipBox::close(Painter& painter) { painter.popClip(); }

void HoleLayer::setHole(Ptr<Picture> hole) { m_hole = std::move(hole); }

void HoleLayer::paint(Painter& painter) {
    const Rgba color = tint();
    if (!m_hole || !m_hole->texture())
        return ColorLayer::paint(painter);
    // Four bars around the picture's box, and in the box the picture's own shape, cut out.
    const Rect box = m_hole->bounds();
    const float w = size().x, h = size().y;
    const auto bar = [&](Rect r) {
        if (r.w > 0 && r.h > 0)
            quad(painter, textures::white(), {0, 0, 1, 1}, r, color, Shade::None);
    };
    bar({0, 0, w, box.y});
    bar({0, box.top(), w, h - box.top()});
    bar({0, box.y, box.x, box.h});
    bar({box.right(), box.y, w - box.right(), box.h});
    quad(painter, *m_hole->texture(), m_hole->pixels(), box, color, holeShade());
}

void RippleNode::ripple(Vec2 centre, float seconds) {
    m_centre = centre;
    m_seconds = std::max(0.01f, seconds);
    m_age = 0;
    m_wraps = true;
    updateEachStep();
}

void RippleNode::calm() {
    m_wraps = false;
    updateEachStep(false);
}

void RippleNode::update(float dt) {
    if ((m_age += dt) >= m_seconds)
        calm();
}

void RippleNode::open(Painter& painter) {
    constexpr float waves = 4, height = 14, breadth = 180;
    const Vec2 centre = toWorld(m_centre);
    const float left = 1 - m_age / m_seconds, turn = m_age / m_seconds * waves * 2 * std::numbers::pi_v<float>;
    painter.pushWarp([=](Vec2 at) {
        const Vec2 way = at - centre;
        const float far = way.length();
        return far < 1 ? at : at + way * (std::sin(turn - far / breadth * 2) * height * left / far);
    });
}
void RippleNode::close(Painter& painter) { painter.popWarp(); }

DigitText::DigitText() { Node::setAnchor({0.5f, 0.5f}); }

Ptr<DigitText> DigitText::of(std::string_view text, Name strip, Vec2 glyph, char first) {
    Ptr<DigitText> label = build<DigitText>();
    label->m_strip = textures::get(strip);
    label->m_glyph = glyph;
    label->m_first = first;
    label->setText(text);
    return label;
}

void DigitText::setText(std::string_view text) {
    m_text = text;
    setSize({m_glyph.x * float(text.size()), m_glyph.y});
}

void DigitText::paint(Painter& painter) {
    if (!m_strip)
        return;
    for (size_t i = 0; i < m_text.size(); ++i) {
        const float at = float(m_text[i] - m_first) * m_glyph.x;
        if (at >= 0 && at + m_glyph.x <= m_strip->size().x)
            quad(painter, *m_strip, {at, 0, m_glyph.x, m_glyph.y}, {float(i) * m_glyph.x, 0, m_glyph.x, m_glyph.y},
                 tint(), shade());
    }
}
}
