/*
 * Maps upright boxes to the upright boxes around their images, and inverts affine maps through the
 * determinant.
 */
#include "canvas/geometry.h"

namespace canvas {

Rect Affine::operator()(const Rect& r) const {
    const Vec2 middle = (*this)(r.centre());
    // The absolute values keep mirrored boxes positive; a quarter turn makes 4 by 2 into 2 by 4.
    const float halfW = (std::abs(a) * r.w + std::abs(c) * r.h) / 2,
                halfH = (std::abs(b) * r.w + std::abs(d) * r.h) / 2;
    return {middle.x - halfW, middle.y - halfH, halfW * 2, halfH * 2};
}

Affine Affine::inverse() const {
    const float det = a * d - b * c;
    if (det == 0) {
        constexpr float far = -1e6f;
        return {0, 0, 0, 0, far, far};
    }
    const float f = 1 / det;
    return {d * f, -b * f, -c * f, a * f, (c * y0 - d * x0) * f, (b * x0 - a * y0) * f};
}
}
