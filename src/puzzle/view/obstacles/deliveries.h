#pragma once
#include "puzzle/view/act.h"

namespace puzzle {
// A document at the end of its line is stamped, then it slides off the board.
class Deliveries : public Act {
public:
    using Act::Act;
    void prepare() override;
    void play(const Event& event) override;
    void show() override;

private:
    struct Delivery {
        Role role; // without a figure: an unused record
        Spot at;
        Side side = Side::Down;
        Time slid = 0;
    };
    void slide(Delivery& one);
    std::array<Delivery, 7> m_deliveries;
};
}
