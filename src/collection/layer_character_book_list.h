// The cards of one tab of the book. Entries are told by their index in collection.csv.
#pragma once
#include "collection/layer_character_book.h"
#include "framework/kit/card_list.h"

class vqLayerCharacterBookList : public framework::Cards<vqLayerCharacterBook> {
public:
    vqLayerCharacterBookList();
    int initList(int kind, int selected); // -1 selects the first; answers the selected one
    void updateList(int selected);
    vqLayerCharacterBook* getvqLayerCharacterBookByInventoryIndex(int position) const { // spare
        return cardAt(position);
    }
    vqLayerCharacterBook* getvqLayerCharacterBookByCharacterIndex(int character) const; // the last of them, or null
};
