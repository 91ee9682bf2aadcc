#include "canvas/picture.h"
#include "canvas/paint.h"
#include "canvas/textures.h"

namespace canvas {

Picture::Picture() { Node::setAnchor({0.5f, 0.5f}); }

void Picture::show(Ptr<Texture> texture, Rect pixels) {
    m_texture = std::move(texture);
    m_pixels = pixels;
    setSize(pixels.size());
}

void Picture::showOrPlaceholder(Ptr<Texture> texture, Rect pixels) {
    if (texture)
        return show(std::move(texture), pixels);
    // A missing picture is seen, and has a size that can be divided by.
    static const Ptr<Texture> placeholder = textures::make("placeholder", 1, 1, std::array{0xFFFF40FFu});
    show(placeholder, {0, 0, 1, 1});
    setSize(pixels.w > 1 && pixels.h > 1 ? pixels.size() : Vec2{64, 64});
}

Ptr<Picture> Picture::cut(Ptr<Texture> texture, Rect pixels) {
    Ptr<Picture> picture = build<Picture>();
    picture->showOrPlaceholder(std::move(texture), pixels);
    return picture;
}

Ptr<Picture> Picture::cut(Name file, Rect pixels) { return cut(textures::get(file), pixels); }

Ptr<Picture> Picture::load(Name file) {
    Ptr<Texture> texture = textures::get(file);
    const Vec2 size = texture ? texture->size() : Vec2{};
    return cut(std::move(texture), {0, 0, size.x, size.y});
}

Ptr<Picture> Picture::find(Name file) { return textures::get(file) ? load(file) : nullptr; }

void Picture::paint(Painter& painter) {
    const Rgba color = tint();
    if (!m_texture || color.a == 0)
        return;
    const Vec2 all = m_texture->size();
    float left = m_pixels.x / all.x, right = m_pixels.right() / all.x;
    float top = m_pixels.y / all.y, low = m_pixels.top() / all.y;
    if (m_flipX)
        std::swap(left, right);
    if (m_flipY)
        std::swap(top, low);
    const float w = size().x, h = size().y;
    const Vertex corners[] = {{{0, 0}, {left, low}, color},
                              {{w, 0}, {right, low}, color},
                              {{0, h}, {left, top}, color},
                              {{w, h}, {right, top}, color}};
    painter.quads(*m_texture, corners, shade());
}
}
