#include "battle/stage/layer_unit_spawn.h"
#include "battle/object/effects.h"
#include "battle/stage/game_ui_item_spawn_unit.h"
#include "battle/stage/stage_progress_defense.h"
#include "battle/stage/unit_card_look.h"
#include "engine/screen_metrics.h"
#include "maps/game_map_stage.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace battle;
using namespace canvas;

void vqLayerUnitSpawn::initUnitSpawn() {
    addSprite(*this, "ui/Chr_Thumb_Bar")->setScale(getGameUiScale());
    setAnchor({0, 0});
    setSize(Vec2{1369, 216} * getGameUiScale());
    updateUnitSpawnButtons();
    const auto whileItRuns = [this](void (vqLayerUnitSpawn::*answer)(const Touch&)) {
        return [=, this](const Touch& touch) {
            if (!rules().isStopStageMode())
                (this->*answer)(touch);
            return true;
        };
    };
    listen(Finger{whileItRuns(&vqLayerUnitSpawn::onTouchBegan), whileItRuns(&vqLayerUnitSpawn::onTouchMoved),
                  whileItRuns(&vqLayerUnitSpawn::onTouchEnded)});
    updateEachStep();
}

// --- cards ---

void vqLayerUnitSpawn::updateUnitSpawnButtons() {
    m_drag.reset();
    m_pressed = m_selected = noSlot;
    m_cards.clear();
    for (const int64_t employee : player().equippedDefenseUnit) {
        if (employee < 0)
            continue;
        auto card = std::make_unique<vqGameUiItemSpawnUnit>();
        const bool known =
            card->init(*this, employee, getGameUiScale(), getInventoryRect(int(m_cards.size())).origin());
        m_cards.push_back(known ? std::move(card) : nullptr);
    }
}

void vqLayerUnitSpawn::update(float dt) {
    for (const auto& card : m_cards)
        if (card)
            card->update(dt);
}

vqGameUiItem* vqLayerUnitSpawn::getCard(int slot) const {
    return size_t(slot) < m_cards.size() ? m_cards[size_t(slot)].get() : nullptr;
}

Rect vqLayerUnitSpawn::getInventoryRect(int slot) const {
    const float scale = getGameUiScale();
    return {(64 + 164 * float(slot)) * scale, 50 * scale, cardSize.x * scale, cardSize.y * scale};
}

int vqLayerUnitSpawn::getClickedInventory(Vec2 own) const {
    for (int slot = 0; slot < std::ssize(m_cards); ++slot)
        if (getInventoryRect(slot).contains(own))
            return slot;
    return noSlot;
}

void vqLayerUnitSpawn::selectInventory(int slot) {
    if (m_selectionFrame)
        m_selectionFrame->leave();
    m_selected = slot;
    if (vqGameUiItem* card = getCard(slot)) {
        m_selectionFrame = addSelectionFrame(*card->getCardSprite());
        card->selectInventory();
        setInertia(false);
    }
}

bool vqLayerUnitSpawn::spawnUnit(Vec2 screenPos, int slot) {
    vqGameUiItem* card = getCard(slot);
    const bool used = card && card->useItem(screenPos);
    if (used)
        selectInventory(noSlot);
    return used;
}

void vqLayerUnitSpawn::setInertia(bool on) {
    if (m_view)
        m_view->setInertia(on);
}

// --- the finger ---

void vqLayerUnitSpawn::onTouchBegan(const Touch& touch) {
    setInertia(true);
    const int slot = getClickedInventory(toLocal(touch.at));
    m_pressed = getCard(slot) && getCard(slot)->isCanUseItem() ? slot : noSlot;
}

void vqLayerUnitSpawn::onTouchMoved(const Touch& touch) {
    if (m_drag)
        m_drag->onTouchMoved(touch);
    else if (m_move)
        m_move->onTouchMoved(touch);
    else if (m_pressed == noSlot) // a card on its way up sweeps nobody off the lowest line
        checkAndWithdrawUnit(touch);
    else if (getSpawnDeckTilePosByScreenPos(touch.at) != NO_DECK_TILE) {
        m_drag.emplace(*getCard(m_pressed), touch);
        setInertia(false);
    }
}

void vqLayerUnitSpawn::checkAndWithdrawUnit(const Touch& touch) {
    const Vec2 place = stageMap().getMapPosByTouch(touch);
    Objects nearest;
    registry().findCloseBaseObjectList({.area = Circle{place, DEFAULT_FINGER_RADIUS}, .faction = {Team}, .maxCount = 1},
                                       place, nearest);
    if (nearest.empty())
        return;
    vqDefaultObject& unit = *nearest.front();
    if (unit.isCanDragAndMoveInMap()) {
        m_move.emplace(unit);
        return;
    }
    unit.withdrawFromContainerBelt();
    unit.send(CMD_WITHDRAWN);
}

void vqLayerUnitSpawn::onTouchEnded(const Touch& touch) {
    const float longestTap = 30 * g_defaultScale.x;
    m_pressed = noSlot;
    if (m_drag) {
        m_drag->onTouchEnded(touch);
        m_drag.reset();
        selectInventory(noSlot);
    } else if (m_move) {
        m_move->onTouchEnded(touch);
        m_move.reset();
    } else if ((touch.at - touch.start).length() <= longestTap) {
        vqGameUiItem* selected = getCard(m_selected);
        if (!selected || !selected->useItem(touch.at))
            selectInventory(getClickedInventory(toLocal(touch.at)));
    }
}
