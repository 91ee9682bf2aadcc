// One employee on a tall board. The battle's cards derive from it and draw themselves.
#pragma once
#include "canvas/node.h"
#include "collection/employee_card_data.h"

class vqLayerEmployeeCard : public canvas::Layer {
public:
    virtual void initEmployeeCard(const vqEmployeeCardData&); // of nobody it stays empty
    virtual void updateCardState() {}
    virtual void updateCard(bool hired); // draws it anew; grey when not hired
    virtual void selectCard(bool selected);
    const vqEmployeeCardData& getEmployeeCardData() const { return m_data; }

protected:
    bool m_hired = false, m_selected = false;
    vqEmployeeCardData m_data;
    canvas::Weak<canvas::Node> m_board, m_checkMark;
    const vqGameDataUnit* m_unit = nullptr;
    const vqGameProgressDataEmployee* m_employee = nullptr;
};
