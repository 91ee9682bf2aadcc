/*
 * Two trackers follow a finger. One carries a card's picture and lights the tile below, then has
 * the card used where the finger lifts. The other carries a unit that already stands on the deck
 * and either settles him on a new tile or leaves him at his old place. What they follow may vanish
 * during the drag, so they hold weak pointers or an id and check them at each touch.
 */
#include "battle/stage/drag_trackers.h"
#include "battle/object/default_object.h"
#include "battle/stage/game_ui_item.h"
#include "battle/stage/game_ui_stage_defense.h"
#include "canvas/motion.h"
#include "maps/game_map_stage.h"

using namespace battle;
using namespace canvas;

vqGameUiUseDragItem::vqGameUiUseDragItem(vqGameUiItem& card, const Touch& touch)
    : m_card(card) {
    if (const Ptr<Node> picture = card.getSpriteForDrag()) {
        // The picture hangs on the interface, not on the map, so the map's scale is multiplied in
        // by hand.
        picture->setScale(picture->scale().x * stageMap().scale().x);
        m_picture = vqGameUiStageDefense::the().add(picture, vqGameUiStageDefense::aboveTheCards);
    }
    constexpr uint8_t sheer = 110;
    m_light = stageMap().add(build<ColorLayer>(Rgb{255, 255, 255}, sheer), roomHeight);
    m_light->setSize({float(DECK_TILE_SIZE.x), float(DECK_TILE_SIZE.y)});
    // Places and tints both at once, before the finger moves.
    onTouchMoved(touch);
}

// If the picture was already sent off to fade, m_picture is null here and the fade goes on
// undisturbed.
vqGameUiUseDragItem::~vqGameUiUseDragItem() {
    takeAway(m_light);
    removeRangeSprite();
}

void vqGameUiUseDragItem::onTouchMoved(const Touch& touch) {
    const bool fits = m_card.isCanUseItem(touch.at);
    if (m_light) {
        const CVector2<int> tile = m_card.getTile(touch.at);
        m_light->setVisible(fits);
        m_light->setPosition(deck().getSpawnLineTilePos(tile.y, tile.x));
    }
    if (!m_picture)
        return;
    const Rgb tint = fits ? Rgb{} : Rgb{255, 0, 0};
    m_picture->setPosition(touch.at);
    m_picture->setColor(tint);
    // The card hangs the figure as a child on its ring, so it gets the tint separately.
    for (const Ptr<Node>& figure : m_picture->children())
        figure->setColor(tint);
}

bool vqGameUiUseDragItem::onTouchEnded(const Touch& touch) {
    removeRangeSprite();
    return m_card.useItem(touch.at);
}

void vqGameUiUseDragItem::removeRangeSprite(float seconds) {
    // Forgetting the picture first keeps later touches from moving it. With 3 seconds it waits 2,
    // fades for 1 and leaves; below 1 second it leaves at once.
    Node* picture = std::exchange(m_picture, nullptr).get();
    if (picture && seconds < 1)
        picture->leave();
    else if (picture)
        picture->start(inOrder({wait(seconds - 1), fadeTo(1, 1), leaveParent()}));
}

vqGameUiMoveUnitInMap::vqGameUiMoveUnitInMap(vqDefaultObject& unit, Vec2 grip)
    : m_id(unit.getUniqueId())
    , m_from(unit.getPos())
    , m_grip(grip) {
    unit.setCanAction(false);
}

Vec2 vqGameUiMoveUnitInMap::getPlace(const Touch& touch) const { return stageMap().getMapPosByTouch(touch) - m_grip; }

void vqGameUiMoveUnitInMap::onTouchMoved(const Touch& touch) {
    if (vqDefaultObject* unit = registry().getAliveObject(m_id, false)) {
        unit->setCanAction(false); // also after a debuff has ended
        unit->setPos(getPlace(touch));
        unit->updateDrawPriority(true);
    }
}

void vqGameUiMoveUnitInMap::putBack() {
    if (vqDefaultObject* unit = registry().getAliveObject(m_id, false)) {
        unit->setPos(m_from);
        unit->updateDebuffValue(); // he acts again, unless he is stunned
    }
}

void vqGameUiMoveUnitInMap::onTouchEnded(const Touch& touch) {
    // He goes back first, so a refused place needs no more work.
    putBack();
    vqDefaultObject* unit = registry().getAliveObject(m_id, false);
    const Vec2 place = getPlace(touch);
    if (!unit || !unit->isSpawnablePosion(stageMap().getScreenPosByMapPos(place), true))
        return;
    // The tile decides where he lands, not the finger's exact point; position, line and tile must
    // change together.
    const CVector2<int> tile = deck().getDeckTilePos(place);
    unit->setPos(deck().getRandomSpawnPos(tile.y, tile.x, 0));
    unit->setCurrentLine(tile.y);
    unit->setDeckTilePos(tile);
}
