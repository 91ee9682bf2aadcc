// Small values that the whole game shares.
#pragma once
#include "canvas/geometry.h"

template<class T> using CVector2 = canvas::Vector<T>;

struct CVector3 {
    float x = 0, y = 0, z = 0;
    constexpr bool operator==(const CVector3&) const = default;
};

// Two corners, not a place and a size. In sheets and lists y may count from the top: y1 is then the upper edge.
template<class T> struct vqRect {
    T x1{}, y1{}, x2{}, y2{};

    constexpr T width() const { return x2 - x1; }
    constexpr T height() const { return y2 - y1; }
    constexpr bool meets(const vqRect& o) const {
        return x1 < o.x2 && o.x1 < x2 && y1 < o.y2 && o.y1 < y2;
    } // touching is not enough
    constexpr bool operator==(const vqRect&) const = default;
};
constexpr vqRect<float> noRect{-1, -1, -1, -1}; // of a sprite whose list names none

struct vqColorF { // each 0..1
    float r = 0, g = 0, b = 0, a = 0;

    static constexpr uint8_t byte(float share) { return uint8_t(std::clamp(share, 0.f, 1.f) * 255); }
    constexpr canvas::Rgb rgb() const { return {byte(r), byte(g), byte(b)}; }
    constexpr canvas::Rgba bytes() const { return {rgb(), byte(a)}; }
    constexpr bool operator==(const vqColorF&) const = default;
};

struct vqLine2D {
    CVector2<float> from, to;
};
