#include "puzzle/view/skills/skill_gauge.h"
#include "canvas/picture.h"
#include "puzzle/view/figures.h"
#include <numbers>

using namespace canvas;

namespace puzzle {
namespace {
constexpr float chargePerPercent = 11; // a gap stays open until it is full
constexpr float swellTime = 0.3f, tipRadius = 79;

void replay(Node& effect) {
    auto& figure = static_cast<Skeleton&>(effect);
    figure.setVisible(true);
    if (figure.track())
        figure.track()->setTime(0);
}
}

Node* SkillGauge::addEffect(const char* name, float size, int z, bool loops) {
    Skeleton* effect = add(Skeleton::load(std::string("spine_fx/") + name + ".json", "spine_fx/Images_FX.atlas"), z);
    effect->play(name, loops);
    effect->setScale(size);
    effect->setVisible(false);
    return effect;
}

bool SkillGauge::init(float scale, int charge) {
    setScale(scale);
    m_dial = add(build<Node>());
    m_dial->add(Picture::load("ui/Gauge_stage03.png"))->setPosition({-1, -3});
    m_ring = m_dial->add(Gauge::ring(Picture::load("ui/Gauge_stage03_2.png")), 1);
    m_fill = m_dial->add(Picture::load("ui/Gauge_stage03_2.png"), 2);
    m_glow = m_dial->add(Picture::load("ui/Gauge_stage03_3.png"), 2);
    for (Node* ring : {static_cast<Node*>(m_ring), m_fill, m_glow})
        ring->setAngle(180); // from six o'clock
    m_tip = addEffect("Gage_Smoke", 2.5f, 1, true);
    m_smoke = addEffect("Gage_Smoke_Large", 0.5f, 2, false);
    m_lightning = addEffect("Electricity", 1, 3, true);
    m_burst = addEffect("Particle_Boom", 1.5f, 4, false);
    setCharge(charge);
    m_ring->setPercent(m_percent);
    setFull(false);
    updateEachStep();
    return true;
}

void SkillGauge::setCharge(int charge) { m_percent = std::min(float(charge) / chargePerPercent, 100.f); }
void SkillGauge::puff() { replay(*m_smoke); }
void SkillGauge::burst() { replay(*m_burst); }

void SkillGauge::setFull(bool on) {
    m_isFull = on;
    m_throb = 0;
    m_ring->setVisible(!on);
    m_lightning->setVisible(on);
    throb(0);
}

void SkillGauge::throb(float dt) {
    m_throb = std::fmod(m_throb + dt, 2 * swellTime);
    const float swell = swellTime - std::abs(m_throb - swellTime);
    m_dial->setScale(1 + swell);
    m_lightning->setScale(0.8f + swell);
    m_fill->setVisible(m_isFull && m_throb <= swellTime);
    m_glow->setVisible(m_isFull && m_throb > swellTime);
}

void SkillGauge::update(float dt) {
    if (m_isFull)
        throb(dt);
    const float gap = m_percent - m_ring->percent();
    if (gap != 0)
        m_ring->setPercent(std::abs(gap) < 0.1f ? m_percent : m_ring->percent() + gap * 0.15f);
    const float turn = m_ring->percent() / 100 * 2 * std::numbers::pi_v<float>;
    m_tip->setVisible(!m_isFull && m_ring->percent() > 0);
    m_tip->setPosition(Vec2{-std::sin(turn), -std::cos(turn)} * tipRadius);
    m_tip->setAngle(m_ring->percent() * 3.6f - 180);
}
}
