// The ring at the lower left. It fills as pieces break, and throbs when it is full.
#pragma once
#include "canvas/node.h"

namespace canvas {
class Gauge;
}

namespace puzzle {
class SkillGauge : public canvas::Node {
public:
    bool init(float scale, int charge);
    void setCharge(int charge); // the ring follows softly
    void setFull(bool on);
    bool isFull() const { return m_isFull; }
    void puff();  // it has gained
    void burst(); // it is spent
    canvas::Gauge& ring() { return *m_ring; }

protected:
    void update(float dt) override;

private:
    Node* addEffect(const char* name, float size, int z, bool loops);
    void throb(float dt);

    Node *m_dial = nullptr, *m_glow = nullptr, *m_fill = nullptr, *m_tip = nullptr, *m_lightning = nullptr;
    canvas::Gauge* m_ring = nullptr;
    Node *m_smoke = nullptr, *m_burst = nullptr;
    float m_percent = 0; // where the ring is going
    float m_throb = 0;   // seconds into a beat
    bool m_isFull = false;
};
}
