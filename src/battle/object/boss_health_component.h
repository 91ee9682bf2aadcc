#pragma once
#include "battle/object/unit_component.h"

// The health of a boss, at the top of the window.
class vqBossHealthComponent : public battle::UnitComponent {
public:
    vqBossHealthComponent()
        : UnitComponent("boss_health", battle::MindQueue) {}
    ~vqBossHealthComponent() override;
    void initComponent();
    void update(float dt) override;

private:
    canvas::Weak<canvas::Node> m_frame; // beside the map, which may go first
    canvas::Weak<canvas::Gauge> m_gauge;
};
