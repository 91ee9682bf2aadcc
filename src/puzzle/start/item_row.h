#pragma once
#include "puzzle/start/items.h"
#include "puzzle/start/sheet.h"

namespace prestage {

// The four items with their counts and check marks.
class ItemRow : public Sheet {
public:
    bool init(int stage, bool isEnabled, Clicked clicked); // nothing is chosen
    void update(float dt) override;                        // a free item's time, and its end
    void toggle(const Item& item);
    void showCounts();

private:
    void DrawItemButton(const Item& item, bool isOpen);
    void choose(const Item& item, bool on);
    int m_stage = 0;
    bool m_showsFree = false;
};
}
