#pragma once
#include "puzzle/view/act.h"

namespace puzzle {
// What the stage's character does on the board: he runs, comes down, strikes, or leaves ice behind.
class SkillShow : public Act {
public:
    using Act::Act;
    void prepare() override;
    void play(const Event& event) override;
    void show() override;

private:
    void showRunner();
    void showParachutes();
    void showIce();
    canvas::Vec2 feetAt(Spot at) const { return m_places.at(at) - canvas::Vec2{0, m_places.lift()}; }

    Role m_runner;
    std::array<Role, std::tuple_size_v<decltype(Board::parachutes)>> m_parachutes;
    std::array<Role, size_t(columns) * rows> m_ice; // the first ones, in the order of the cells
    size_t m_iceCount = 0;
};
}
