/*
 * Draws the card of one person, with the figure cut down to a window of 200 by 149. Whether the
 * person can be chosen, or already stands for the player, is asked of player() at each call and
 * not stored.
 */
#include "collection/layer_character_select.h"
#include "collection/figures.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using namespace canvas;
using collection::unitOf;

Ptr<Node> vqLayerCharacterSelect::getCharacterPortrait(int character) {
    const vqGameDataUnit* unit = unitOf(character);
    if (!unit)
        return nullptr;
    Ptr<vqSpineSprite> figure = collection::makeFigure(*unit, player().getCharacterSkin(character));
    // The greater the ratio, the further down the figure is moved behind the window: 65 gives y =
    // -80, and 130 gives -160.
    figure->setPosition({100, -80 * unit->portraitHRatio / 65});
    figure->setScale(unit->spriteScale * 0.3f);
    Ptr<Node> portrait = collection::cutOut(figure, {0, 0, 200, 149});
    portrait->setPosition({10, 66});
    return portrait;
}

void vqLayerCharacterSelect::initCharacter(int character, bool selected) {
    // Set before initLayer, because the overrides below answer from it.
    m_character = character;
    initLayer(selected);
    updateCharacterPortrait();
}

void vqLayerCharacterSelect::updateCharacterPortrait() {
    if (Ptr<Node> portrait = getCharacterPortrait(m_character))
        cardBoard()->add(portrait);
}

bool vqLayerCharacterSelect::isSelectable() const { return player().isOpendNpc(m_character); }
bool vqLayerCharacterSelect::isRepresentative() const { return m_character == player().portrait; }

std::string vqLayerCharacterSelect::getShowName() const {
    const vqGameDataUnit* unit = unitOf(m_character);
    return unit ? unit->getUnitName() : "";
}
