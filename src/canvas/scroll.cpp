/*
 * Keeps one number, how far the content has moved from its top or left. Finger, wheel, jumps and
 * glides all end in place(), which holds that number between 0 and room() and brings content and
 * bar to it. The finger's moves are summed up between steps; update() makes a speed of them, which
 * carries the content on when the finger has gone. A glide goes before both, and a new touch ends
 * it.
 */
#include "canvas/scroll.h"

namespace canvas {
namespace {
constexpr float slack = 6;       // a finger that only taps may tremble this far
constexpr float slowing = 0.95f; // a step
constexpr float slowest = 0.3f;
constexpr float shareOfNotch = 0.25f, secondsOfNotch = 0.15f; // the share is one of what shows
}

ScrollView::ScrollView() {
    Finger finger;
    finger.began = [this](const Touch& touch) {
        if (!isUnder(touch.at))
            return false;
        m_held = true;
        m_sliding = false;
        m_speed = m_dragged = m_moved = 0;
        m_glide.reset();
        return true;
    };
    finger.moved = [this](const Touch& touch) {
        const float way = along(toLocal(touch.at) - toLocal(touch.before));
        m_dragged += way;
        // Once sliding, it stays so until the next touch, even if the finger comes back. What was
        // dragged before isn't made up for: after moves of 4 and 3 the content moves by 3.
        m_sliding |= std::abs(m_dragged) >= slack;
        if (!m_sliding)
            return;
        m_moved += way;
        place(m_offset + way);
    };
    finger.ended = [this](const Touch&) {
        m_held = false;
        if (!m_inertia)
            m_speed = 0;
    };
    listen(std::move(finger));
    listen(Wheel{[this](float amount) { turnWheel(amount); }, [this](Vec2 pointer) { return isUnder(pointer); }});
    updateEachStep();
}

void ScrollView::turnWheel(float amount) {
    // Without room the division below would be one by 0.
    if (m_held || room() == 0)
        return;
    const float way = amount / wheelNotch * shareOfNotch * (m_axis == Axis::Vertical ? size().y : size().x);
    // Counts from where a running glide will end, so quick notches add up. In a box 400 high one
    // notch is 100 points.
    scrollTo(((m_glide ? m_glide->to : m_offset) + way) / room() * 100, secondsOfNotch);
}

void ScrollView::setContent(Ptr<Node> content, Vec2 inner) {
    if (m_content)
        m_content->leave();
    m_inner = inner;
    m_content = add(std::move(content));
    m_speed = 0;
    m_glide.reset();
    place(0);
}

void ScrollView::setInner(Vec2 inner) {
    m_inner = inner;
    place(m_offset);
}

void ScrollView::setDirection(Axis axis) {
    if (axis == m_axis)
        return;
    m_axis = axis;
    place(0);
}

void ScrollView::setSize(Vec2 size) {
    // The size comes first, since room() and place() read it.
    ClipBox::setSize(size);
    setRegion({0, 0, size.x, size.y});
    place(m_offset);
}

float ScrollView::room() const {
    return std::max(0.f, m_axis == Axis::Vertical ? m_inner.y - size().y : m_inner.x - size().x);
}

float ScrollView::percent() const { return room() > 0 ? m_offset / room() * 100 : 0; }

void ScrollView::jumpTo(float percent) {
    m_speed = 0;
    m_glide.reset();
    place(room() * percent / 100);
}

void ScrollView::scrollTo(float percent, float seconds) {
    m_speed = 0;
    // The least time keeps update() from dividing by 0.
    m_glide = Glide{m_offset, room() * std::clamp(percent, 0.f, 100.f) / 100, std::max(seconds, 1e-3f), 0};
}

// The content's box is brought to its place, whatever anchor it has.
void ScrollView::place(float offset) {
    m_offset = std::clamp(offset, 0.f, room());
    if (!m_content)
        return;
    // In a box 100 high, a content of 300 has its lower edge at -200 for offset 0, and at 0 for
    // offset 200, the end.
    const Vec2 corner =
        m_axis == Axis::Vertical ? Vec2{0, size().y - m_inner.y + m_offset} : Vec2{-m_offset, size().y - m_inner.y};
    m_content->setPosition(m_content->position() + corner - m_content->bounds().origin());
    if (!m_bar)
        return;
    m_bar->setVisible(room() > 0);
    const float whole = m_axis == Axis::Vertical ? size().y : size().x, all = std::max(1.f, whole + room());
    // The bar is to the box as the box is to the content: here 33 long, and 67 from the top at the
    // end.
    const float length = whole * whole / all, at = whole * m_offset / all,
                width = std::min(m_bar->size().x, m_bar->size().y);
    m_bar->setSize(m_axis == Axis::Vertical ? Vec2{width, length} : Vec2{length, width});
    m_bar->setPosition(m_axis == Axis::Vertical ? Vec2{size().x - width, whole - at - length} : Vec2{at, 0});
}

void ScrollView::showBar(float width, uint8_t opacity) {
    if (m_bar)
        m_bar->leave();
    if (width <= 0 || opacity == 0)
        return;
    m_bar = add(build<ColorLayer>(Rgb{0, 0, 0}, opacity), std::numeric_limits<int>::max());
    m_bar->setSize({width, width});
    place(m_offset);
}

void ScrollView::update(float dt) {
    if (m_glide) {
        m_glide->age += dt;
        const float part = std::min(1.f, m_glide->age / m_glide->seconds);
        // Fast at first, then slower: after half the time three quarters of the way are done.
        place(m_glide->from + (m_glide->to - m_glide->from) * part * (2 - part));
        if (part == 1)
            m_glide.reset();
    } else if (m_held) {
        // Half old, half new: a finger that rests before it leaves halves the speed with each
        // step, so little of it is left to slide.
        m_speed += (std::exchange(m_moved, 0.f) - m_speed) * 0.5f;
    } else if (m_speed != 0) {
        place(m_offset + m_speed);
        // place() clamps to exactly 0 or room(), so the comparison finds both ends. A speed of 10
        // runs out after about 70 steps and 195 points.
        m_speed = std::abs(m_speed) < slowest || m_offset == 0 || m_offset == room() ? 0 : m_speed * slowing;
    }
}
}
