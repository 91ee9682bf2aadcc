// Descriptions of timed changes. They can be copied and kept; their state is made when a node starts them. A step takes
// its start value when it begins, sets exactly the target in its last call, and hands left-over time to the next.
#pragma once
#include "canvas/node.h"

namespace canvas {

class Motion {
public:
    struct Kind; // shared and never changed
    Motion() = default;
    explicit Motion(std::shared_ptr<const Kind> kind)
        : m_kind(std::move(kind)) {}
    const Kind* kind() const { return m_kind.get(); }

private:
    std::shared_ptr<const Kind> m_kind;
};

Motion moveTo(Vec2 place, float seconds);
Motion scaleTo(Scale scale, float seconds);
Motion fadeTo(uint8_t opacity, float seconds);
Motion springFrom(float share, float seconds); // of its size: it swells a little beyond that, and settles
Motion turnBy(float degrees, float seconds);
Motion curveTo(Vec2 control1, Vec2 control2, Vec2 end, float seconds);
Motion wait(float seconds);
Motion call(Task);
Motion leaveParent();                                  // Node::leave(); the steps after it still run
Motion eachStep(std::function<void(Node&, float dt)>); // never ends by itself
Motion inOrder(std::vector<Motion>);
Motion together(std::vector<Motion>);
Motion forever(Motion);
Motion easeIn(Motion, float rate);  // t to the power of rate
Motion easeOut(Motion, float rate); // t to the power of 1 / rate
}
