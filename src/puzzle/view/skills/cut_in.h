#pragma once
#include "puzzle/view/act.h"
#include "puzzle/view/stamp.h"

namespace puzzle {
// While an item is at work, all but its target is dark, and a colleague slides in who uses it.
class CutIn : public Act {
public:
    using Act::Act;
    void prepare() override;
    void play(const Event& event) override;
    void show() override;
    bool liftShade() { return std::exchange(m_isDark, false); } // false: there was none
    void paint(canvas::Painter& painter) const override;

private:
    Role m_role;
    Stamp m_black;
    bool m_isDark = false;
    float m_darkness = 0; // follows softly
    canvas::Vec2 m_target;
};
}
