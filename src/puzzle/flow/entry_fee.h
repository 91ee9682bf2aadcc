#pragma once

namespace puzzle {
struct Stage;

// What playing a stage costs: a heart, the items that were chosen for it, and the winning streak until it is won. It is
// taken once: with the first deed that changes something, and two seconds into play at the latest; the question whether
// to leave holds that up. Who gives up before that pays only with the streak.
class EntryFee {
public:
    EntryFee(const Stage& stage, int moreMoves) // of the watch: a challenge's pool gets them too
        : m_stage(stage)
        , m_moreMoves(moreMoves) {}
    void update(float dt);
    void takeNow() { update(m_in); }
    bool isHeartSpent() const { return m_isHeartSpent; }
    bool areItemsSpent() const { return m_areItemsSpent; }
    int streak() const; // that ends if the stage is lost
    void returnStreak();

private:
    void take();
    void takeItems();
    const Stage& m_stage;
    const int m_moreMoves;
    float m_in = 2;
    bool m_isHeartSpent = false, m_areItemsSpent = false;
    int m_streak = 0;
};

void payWithItem(const Stage& stage, int slot); // that the stage needs
}
