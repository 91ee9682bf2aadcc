#include "battle/stage/drag_trackers.h"
#include "battle/object/default_object.h"
#include "battle/stage/game_ui_item.h"
#include "canvas/motion.h"
#include "framework/kit/heights.h"
#include "maps/game_map_stage.h"

using namespace battle;
using namespace canvas;

vqGameUiUseDragItem::vqGameUiUseDragItem(vqGameUiItem& card, const Touch& touch)
    : m_card(card) {
    if (const Ptr<Node> picture = card.getSpriteForDrag())
        m_picture = stageMap().add(picture, framework::stageControlsHeight - 1);
    onTouchMoved(touch);
}

void vqGameUiUseDragItem::onTouchMoved(const Touch& touch) {
    if (!m_picture)
        return;
    const Rgb tint = m_card.isCanUseItem(touch.at) ? Rgb{} : Rgb{255, 0, 0};
    m_picture->setPosition(stageMap().getMapPosByTouch(touch));
    m_picture->setColor(tint);
    for (const Ptr<Node>& figure : m_picture->children())
        figure->setColor(tint);
}

bool vqGameUiUseDragItem::onTouchEnded(const Touch& touch) {
    removeRangeSprite();
    return m_card.useItem(touch.at);
}

void vqGameUiUseDragItem::removeRangeSprite(float seconds) {
    Node* picture = std::exchange(m_picture, nullptr).get();
    if (picture && seconds < 1)
        picture->leave();
    else if (picture)
        picture->start(inOrder({wait(seconds - 1), fadeTo(1, 1), leaveParent()}));
}

vqGameUiMoveUnitInMap::vqGameUiMoveUnitInMap(vqDefaultObject& unit)
    : m_id(unit.getUniqueId())
    , m_from(unit.getPos()) {
    unit.setCanAction(false);
}

void vqGameUiMoveUnitInMap::onTouchMoved(const Touch& touch) {
    if (vqDefaultObject* unit = registry().getAliveObject(m_id, false)) {
        unit->setCanAction(false); // also after a debuff has ended
        unit->setPos(stageMap().getMapPosByTouch(touch));
        unit->updateDrawPriority(true);
    }
}

void vqGameUiMoveUnitInMap::onTouchEnded(const Touch& touch) {
    vqDefaultObject* unit = registry().getAliveObject(m_id, false);
    if (!unit)
        return;
    unit->setPos(m_from);
    if (unit->isSpawnablePosion(touch.at, true)) {
        const CVector2<int> tile = getSpawnDeckTilePosByScreenPos(touch.at);
        unit->setPos(deck().getRandomSpawnPos(tile.y, tile.x, 0));
        unit->setCurrentLine(tile.y);
        unit->setDeckTilePos(tile);
    }
    unit->updateDebuffValue(); // he acts again, unless he is stunned
}
