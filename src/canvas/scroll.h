#pragma once
#include "canvas/picture.h"

namespace canvas {

enum class Axis { Vertical, Horizontal };

// Shows a part of a larger content and moves it with finger or wheel, without taking the touch from what lies in it.
class ScrollView : public ClipBox {
public:
    ScrollView();
    void setContent(Ptr<Node>, Vec2 inner); // starts at the top, or at the left
    Node* content() const { return m_content.get(); }
    Vec2 inner() const { return m_inner; }
    void setInner(Vec2 inner); // what showed at the top or left stays there
    void setDirection(Axis axis);
    void setInertia(bool on) { m_inertia = on; }
    float percent() const; // 0 = top or left, 100 = the end
    void jumpTo(float percent);
    void scrollTo(float percent, float seconds);
    void showBar(float width, uint8_t opacity); // 0: hidden, as at the start
    void setSize(Vec2 size) override;
    void update(float dt) override;

private:
    bool isUnder(Vec2 world) const { return shown() && region().contains(toLocal(world)); }
    void turnWheel(float amount);
    float room() const;                                                         // how far the content can move
    float along(Vec2 v) const { return m_axis == Axis::Vertical ? v.y : -v.x; } // towards the end
    void place(float offset);

    Weak<Node> m_content, m_bar;
    Vec2 m_inner;
    Axis m_axis = Axis::Vertical;
    bool m_inertia = true;
    float m_offset = 0;               // from the top or left
    float m_speed = 0;                // points a step
    float m_dragged = 0, m_moved = 0; // since the finger came, since the last step
    bool m_held = false, m_sliding = false;
    struct Glide {
        float from, to, seconds, age;
    };
    std::optional<Glide> m_glide;
};
}
