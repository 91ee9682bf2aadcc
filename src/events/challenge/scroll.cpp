#include "events/challenge/scroll.h"

using namespace canvas;

namespace challenge {
namespace {
constexpr float slowestFling = 5, friction = 2; // a step

Vec2 whole(Vec2 v) { return {std::trunc(v.x), std::trunc(v.y)}; }
}

void Scroll::grab(Vec2 at) {
    m_finger = whole(at);
    m_isGliding = false;
    m_speed = 0;
}

bool Scroll::drag(Vec2 to) {
    const Vec2 way = whole(to - m_finger);
    if (std::abs(way.x) >= std::abs(way.y))
        return false;
    moveBy(way.y);
    m_direction = way.y > 0 ? 1 : -1;
    m_speed = std::abs(way.y) > slowestFling ? m_thrust * std::abs(way.y) : 0;
    m_finger = whole(to);
    return true;
}

bool Scroll::glide() {
    if (!m_isGliding)
        return false;
    moveBy(float(m_direction) * m_speed);
    m_speed = std::max(m_speed - friction, 0.f);
    m_isGliding = m_speed > 0;
    return true;
}

void Scroll::moveBy(float way) { m_offset = std::max(top, std::min(int(float(m_offset) + way), m_end)); }
}
