#include "battle/object/boss_health_component.h"
#include "battle/object/effects.h"
#include "canvas/app.h"
#include "engine/screen_metrics.h"
#include "maps/game_map_stage.h"

using namespace battle;

vqBossHealthComponent::~vqBossHealthComponent() {
    if (m_frame)
        m_frame->leave();
}

void vqBossHealthComponent::initComponent() {
    const float scale = g_defaultScale.x;
    const Vec2 window = canvas::app::window(), place{window.x / 2 - 95 * scale, window.y - 55 * scale};
    m_frame = addSprite(*stageMap().parent(), "uigame/bhpbar_0", place, stageMap().z() + 1);
    m_frame->setScale(scale);
    m_gauge = addBar(*m_frame.get(), "uigame/bhpbar_1", {44, 16}, {0, 0});
}

void vqBossHealthComponent::update(float) {
    if (m_gauge)
        m_gauge->setPercent(owner().hasDied() ? 0 : owner().getHealthRatio() * 100);
}
