#pragma once

namespace puzzle {
// What playing a stage costs: a heart and the items that were chosen for it. It is taken once, two seconds into play;
// who leaves before that pays nothing.
class EntryFee {
public:
    void update(float dt);
    void takeNow() { update(m_in); } // whoever wins sooner pays too, and gets the heart back
    bool isHeartSpent() const { return m_isHeartSpent; }

private:
    void take();
    void takeItems();
    float m_in = 2;
    bool m_isHeartSpent = false;
};
}
