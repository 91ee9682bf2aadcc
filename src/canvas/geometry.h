// Places, sizes and colours. The origin is the lower left corner, y goes up, angles are degrees clockwise.
#pragma once
#include "prelude.h"

namespace canvas {

using Name = std::string_view;
using Task = std::function<void()>;

// A pair of numbers with arithmetic on each part by itself; the product of two vectors is a vector
// too, not a dot product.
template<class T> struct Vector {
    T x{}, y{};

    // Small integer types are computed as int, and the braces refuse to narrow that silently;
    // hence the T().
    constexpr Vector operator+(Vector o) const { return {T(x + o.x), T(y + o.y)}; }
    constexpr Vector operator-(Vector o) const { return {T(x - o.x), T(y - o.y)}; }
    constexpr Vector operator-() const { return {T(-x), T(-y)}; }
    constexpr Vector operator*(T f) const { return {T(x * f), T(y * f)}; }
    constexpr Vector operator*(Vector o) const { return {T(x * o.x), T(y * o.y)}; }
    constexpr Vector operator/(T f) const { return {T(x / f), T(y / f)}; }
    constexpr Vector& operator+=(Vector o) { return *this = *this + o; }
    constexpr Vector& operator-=(Vector o) { return *this = *this - o; }
    constexpr bool operator==(const Vector&) const = default;
    float length() const { return std::hypot(float(x), float(y)); }
};
using Vec2 = Vector<float>;

// Its constructors are implicit, so one number, two in braces or a Vec2 all serve where a Scale is
// wanted.
struct Scale : Vec2 {
    constexpr Scale(float both)
        : Vec2{both, both} {}
    constexpr Scale(float x, float y)
        : Vec2{x, y} {}
    constexpr Scale(Vec2 v)
        : Vec2(v) {}
};

// x and y are the lower left corner. The tests and intersections take w and h to be zero or more.
struct Rect {
    float x = 0, y = 0, w = 0, h = 0;

    constexpr Vec2 origin() const { return {x, y}; }
    constexpr Vec2 size() const { return {w, h}; }
    constexpr Vec2 centre() const { return {x + w / 2, y + h / 2}; }
    constexpr float right() const { return x + w; }
    constexpr float top() const { return y + h; }
    // All four edges belong to the rectangle, so a point on the border between two neighbours is
    // in both.
    constexpr bool contains(Vec2 p) const { return p.x >= x && p.x <= x + w && p.y >= y && p.y <= y + h; }
    // Rectangles that only touch do not meet.
    constexpr bool meets(const Rect& o) const { return x < o.x + o.w && o.x < x + w && y < o.y + o.h && o.y < y + h; }
    Rect common(const Rect& o) const {
        // Without an overlap the size becomes 0 and not negative: from 0 to 2 and from 5 to 8 give
        // x = 5, w = 0.
        const float left = std::max(x, o.x), low = std::max(y, o.y);
        return {left, low, std::max(0.f, std::min(right(), o.right()) - left),
                std::max(0.f, std::min(top(), o.top()) - low)};
    }
    // An empty rectangle counts with its place: a default one pulls the result to the origin.
    Rect around(const Rect& o) const {
        const float left = std::min(x, o.x), low = std::min(y, o.y);
        return {left, low, std::max(right(), o.right()) - left, std::max(top(), o.top()) - low};
    }
    constexpr bool operator==(const Rect&) const = default;
};

struct Rgb {
    uint8_t r = 255, g = 255, b = 255;
    constexpr bool operator==(const Rgb&) const = default;
};
// The colour is not multiplied by its alpha here; the painter does that when it packs the corners.
struct Rgba {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    constexpr Rgba() = default;
    constexpr Rgba(uint8_t red, uint8_t green, uint8_t blue, uint8_t alpha = 255)
        : r(red)
        , g(green)
        , b(blue)
        , a(alpha) {}
    constexpr Rgba(Rgb c, uint8_t alpha = 255)
        : r(c.r)
        , g(c.g)
        , b(c.b)
        , a(alpha) {}
    constexpr bool operator==(const Rgba&) const = default;
};

// Maps a point: (a*x + c*y + x0, b*x + d*y + y0).
struct Affine {
    // The defaults leave every point where it is.
    float a = 1, b = 0, c = 0, d = 1, x0 = 0, y0 = 0;

    constexpr Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + x0, b * p.x + d * p.y + y0}; }
    // Applies `inner` first.
    constexpr Affine operator*(const Affine& inner) const {
        // The inner offset goes through the outer map, and the outer offset is added after that.
        // With an outer shift by 10 and an inner scale of 2, the point 3 lands on 16; the other
        // way round it would be 26.
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.x0 + c * inner.y0 + x0, b * inner.x0 + d * inner.y0 + y0};
    }
    Rect operator()(const Rect& r) const;
    Affine inverse() const; // of a flattened one: everything maps to a place far from any box
};
}
