/*
 * Fills a common card with one entry of the collection: its icon, and a badge while the player has
 * the entry marked as new. What the card is asked about itself is passed on to the entry.
 */
#include "collection/layer_character_book.h"
#include "canvas/picture.h"
#include "framework/kit/icons.h"
#include "gamedata/collection.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;

void vqLayerCharacterBook::initLayerCharacterBook(int kind, const vqGameDataCollection& entry, bool selected) {
    // The overrides below follow m_entry unchecked, so it is set before the base class gets its
    // turn, and the entry has to outlive the card.
    m_entry = &entry;
    initLayer(selected);
    initCharacterBook();
    if (player().isExistCoolectionForNew(kind, entry.index))
        cardBoard()->add(Picture::load("ui/Icn_New.png"), 100)->setPosition({204, 218});
}

void vqLayerCharacterBook::initCharacterBook() {
    if (Ptr<Node> icon = getIcon(*m_entry))
        cardBoard()->add(icon);
}

bool vqLayerCharacterBook::isSelectable() const { return m_entry->isSelectable(); }
bool vqLayerCharacterBook::isRepresentative() const { return m_entry->isRepresentative(); }
std::string vqLayerCharacterBook::getShowName() const { return m_entry->getTitle(); }
