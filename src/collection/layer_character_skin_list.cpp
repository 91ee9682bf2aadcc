/*
 * Lays a person's outfits out in a single row, the default one first and then those for sale, and
 * marks the chosen one by its name.
 */
#include "collection/layer_character_skin_list.h"
#include "collection/figures.h"
#include "gamedata/units.h"

vqLayerCharacterSkinList::vqLayerCharacterSkinList() {
    m_cardSize = vqLayerCharacterSkin::cellSize;
    m_cardGap = {18, 0};
    m_rows = 1;
}

void vqLayerCharacterSkinList::initlayer(int character, std::string_view chosenSkin) {
    const vqGameDataUnit* unit = collection::unitOf(character);
    if (!unit)
        return;
    // A copy, so that putting the default in front leaves the unit's own list as it is.
    std::vector<std::string> skins = unit->skinForSale;
    if (!unit->defaultSkin.empty())
        skins.insert(skins.begin(), unit->defaultSkin);
    deal(skins, [&](vqLayerCharacterSkin& cell, const std::string& skin) {
        cell.initLayer(character, skin, skin == chosenSkin);
    });
}

void vqLayerCharacterSkinList::updateLayer(std::string_view chosenSkin) {
    for (vqLayerCharacterSkin* cell : cards())
        cell->updateLayer(cell->getSkin() == chosenSkin);
}
