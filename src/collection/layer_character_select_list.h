// Everybody who may stand for the player, the present one first.
#pragma once
#include "collection/layer_character_select.h"
#include "framework/kit/card_list.h"

class vqLayerCharacterSelectList : public framework::Cards<vqLayerCharacterSelect> {
public:
    vqLayerCharacterSelectList();
    void initList(int selectedCharacter);
    void updateList(int selectedCharacter);
    vqLayerCharacterSelect* getLayerCharacterSelectByInventoryIndex(int position) const { // spare
        return cardAt(position);
    }
};
