#pragma once
#include "canvas/node.h"

class vqSpineSprite;

namespace puzzle {
// The hand that shows a move, over and over until it is hidden. Its place is the tip of its finger.
class LessonHand : public canvas::Node {
public:
    bool init(float scale);
    void drag(canvas::Vec2 from, canvas::Vec2 way);
    void doubleTap(canvas::Vec2 at) { show("Double_Touch", at, {}); }
    void tap(canvas::Vec2 at) { show("Touch", at, {}); }
    void update(float dt) override;

private:
    void show(std::string_view state, canvas::Vec2 at, canvas::Vec2 way);
    bool drags() const { return m_way != canvas::Vec2{}; }

    vqSpineSprite* m_figure = nullptr;
    canvas::Vec2 m_from, m_way;
    float m_slid = 0; // seconds, and so the share of the way
};
}
