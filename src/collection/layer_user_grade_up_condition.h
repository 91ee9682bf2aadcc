// The board for what an employee's promotion asks for.
#pragma once
#include "canvas/node.h"
#include "collection/employee_card_data.h"

class vqLayerUserGradeUpCondition : public canvas::ColorLayer {
public:
    void initLayer(const vqEmployeeCardData&);
    const vqEmployeeCardData& getEmployeeCardData() const { return m_data; }

private:
    vqEmployeeCardData m_data;
};
