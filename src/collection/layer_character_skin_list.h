// The outfits of a person side by side: the default one, then those for sale.
#pragma once
#include "collection/layer_character_skin.h"
#include "framework/kit/card_list.h"

class vqLayerCharacterSkinList : public framework::Cards<vqLayerCharacterSkin> {
public:
    vqLayerCharacterSkinList();
    void initlayer(int character, std::string_view chosenSkin);
    void updateLayer(std::string_view chosenSkin);
    vqLayerCharacterSkin* getLayerCharacterSkinByInventoryIndex(int position) const { // spare
        return cardAt(position);
    }
};
