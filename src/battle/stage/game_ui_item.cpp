/*
 * Counts a card's cooldown down to 0 and shows it on the gauge and label. The card's picture
 * leaves together with its object.
 */
#include "battle/stage/game_ui_item.h"
#include "battle/object/field.h"
#include "canvas/format.h"

vqGameUiItem::~vqGameUiItem() {
    if (m_card)
        m_card->leave();
}

void vqGameUiItem::update(float dt) {
    m_cooltime = battle::hasRunOut(m_cooltime - dt) ? 0 : m_cooltime - dt;
    if (m_gauge)
        updateCooltimeGauge();
}

void vqGameUiItem::updateCooltimeGauge() {
    constexpr float tooShortToFollow = 0.3f;
    const float whole = getCooltime();
    if (isShowDisableItem() || !isCanUseItem())
        m_gauge->setPercent(100);
    else
        m_gauge->setPercent(whole < tooShortToFollow ? 0 : m_cooltime / whole * 100);
    const std::string seconds = m_cooltime > 0 ? canvas::formatText("%.1f", {m_cooltime}) : "";
    // The text is set anew only when the shown tenth changes, not at each frame.
    if (seconds != m_cooltimeLabel->text())
        m_cooltimeLabel->setText(seconds);
}
