#pragma once
#include "canvas/node.h"
#include "engine/types.h"

// Head and shoulders of an employee, cut to a rectangle. Rows of lists ask for it in every step, so it is made anew
// only when it shows somebody else.
class vqLayerPortraitForRanking : public canvas::Node {
public:
    void initPortrait(int employeeIndex, const std::string& skin, bool force, vqRect<int> clip); // "": the usual skin

private:
    int m_employeeIndex = -1;
    std::string m_skin;
};
