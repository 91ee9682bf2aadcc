// All employees side by side: those who are hired first.
#pragma once
#include "collection/layer_employee_card.h"
#include "framework/kit/card_list.h"

class vqLayerEmployeeList : public framework::Cards<vqLayerEmployeeCard> {
public:
    vqLayerEmployeeList();
    void initEmployeeList();
    vqLayerEmployeeCard* getLayerEmployeeCardByInventoryIndex(int position) const { return cardAt(position); } // spare
};
