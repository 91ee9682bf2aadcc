/*
 * Deals a card, in four columns, to each person whom the unit table offers for the profile. The
 * sort is stable, so people whom compareGameDataUnit ranks alike keep the order they came in.
 * updateList only moves the selection.
 */
#include "collection/layer_character_select_list.h"
#include "gamedata/units.h"
#include "progress/game_progress.h"

vqLayerCharacterSelectList::vqLayerCharacterSelectList() {
    m_cardSize = {219, 248};
    m_cardGap = {13, 5};
    m_columns = 4;
}

void vqLayerCharacterSelectList::initList(int selectedCharacter) {
    std::vector<int> people = vqGameDataUnitManager::the().getProfileSelectableUnitIndexList();
    std::ranges::stable_sort(people, compareGameDataUnit);
    deal(people, [&](vqLayerCharacterSelect& card, int who) { card.initCharacter(who, who == selectedCharacter); });
}

void vqLayerCharacterSelectList::updateList(int selectedCharacter) {
    for (vqLayerCharacterSelect* card : cards())
        card->updateLayer(card->getNpcIndex() == selectedCharacter);
}
