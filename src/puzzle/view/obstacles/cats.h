#pragma once
#include "puzzle/view/act.h"

namespace puzzle {
// A cat that nobody has found peeks out from behind its stack. One that has fled sits on top.
class Cats : public Act {
public:
    using Act::Act;
    void prepare() override;
    void show() override;

private:
    void place(Spot at, Role& role);
    std::array<Role, size_t(columns) * rows> m_roles; // by cell
    int m_shown = 0;
};
}
