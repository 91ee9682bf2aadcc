#pragma once
#include "canvas/node.h"

namespace canvas {

enum class Axis { Vertical, Horizontal };

// Shows a part of a larger content and moves it with the finger, without taking the touch from what lies in it.
class ScrollView : public Node {
public:
    ScrollView();
    void setContent(Ptr<Node>, Vec2 inner); // starts at the top, or at the left
    Node* content() const { return m_content.get(); }
    Vec2 inner() const { return m_inner; }
    void setInner(Vec2 inner);
    void setDirection(Axis axis) { m_axis = axis; }
    void setInertia(bool on) { m_inertia = on; }
    void setTouchable(bool on) { m_touchable = on; }
    float percent() const; // 0 = top or left
    void jumpTo(float percent);
    void scrollTo(float percent, float seconds);
    void showBar(float width, uint8_t opacity);
    void update(float dt) override;

private:
    Weak<Node> m_content;
    Vec2 m_inner;
    Axis m_axis = Axis::Vertical;
    bool m_inertia = true, m_touchable = true;
};
}
