#pragma once
#include "puzzle/view/act.h"
#include "puzzle/view/stamp.h"

namespace puzzle {
// Who is won hops to his counter at the side; the characters of two skills hop from there onto the board.
class Flights : public Act {
public:
    using Act::Act;
    void prepare() override;
    void play(const Event& event) override;
    void show() override;
    void paint(canvas::Painter& painter) const override; // their shadows

private:
    canvas::Vec2 groundOf(const Flight& flight) const; // below the hop
    float hopOf(const Flight& flight, float size) const;
    std::array<Role, std::tuple_size_v<decltype(Board::flights)>> m_roles;
    Stamp m_shadow;
};
}
