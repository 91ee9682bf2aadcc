// All employees side by side: those who are hired first.
#pragma once
#include "collection/cards.h"
#include "collection/layer_employee_card.h"

class vqLayerEmployeeList : public collection::Cards<vqLayerEmployeeCard> {
public:
    vqLayerEmployeeList();
    void initEmployeeList();
    vqLayerEmployeeCard* getLayerEmployeeCardByInventoryIndex(int position) const { return cardAt(position); } // spare
};
