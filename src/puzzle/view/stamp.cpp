#include "puzzle/view/stamp.h"
#include <numbers>

namespace puzzle {
using namespace canvas;

Stamp::Stamp(const std::string& name, float size)
    : m_texture(textures::get("ui/" + name + ".png")) {
    if (m_texture)
        m_half = m_texture->size() * (size / 2);
}

void Stamp::paint(Painter& painter, Vec2 middle, Scale size, float opacity, float turn) const {
    if (!m_texture || opacity <= 0)
        return;
    Vec2 right{m_half.x * size.x, 0}, up{0, m_half.y * size.y};
    if (turn != 0) {
        const float angle = turn * std::numbers::pi_v<float> / 180, c = std::cos(angle), s = std::sin(angle);
        right = {right.x * c, -right.x * s};
        up = {up.y * s, up.y * c};
    }
    const Rgba color{255, 255, 255, uint8_t(std::min(opacity, 1.f) * 255)};
    const Vertex corners[] = {{middle - right - up, {0, 1}, color},
                              {middle + right - up, {1, 1}, color},
                              {middle - right + up, {0, 0}, color},
                              {middle + right + up, {1, 0}, color}};
    painter.quads(*m_texture, corners);
}

void Stamp::paintPart(Painter& painter, Vec2 middle, Rect part, float opacity) const {
    if (!m_texture)
        return;
    const Rgba color{255, 255, 255, uint8_t(std::min(opacity, 1.f) * 255)};
    const auto corner = [&](float x, float y) {
        return Vertex{middle + m_half * Vec2{2 * x - 1, 2 * y - 1}, {x, 1 - y}, color};
    };
    const Vertex corners[] = {corner(part.x, part.y), corner(part.right(), part.y), corner(part.x, part.top()),
                              corner(part.right(), part.top())};
    painter.quads(*m_texture, corners);
}
}
