// Cutscenes as cards. A tap goes to the town and plays one there.
#pragma once
#include "devtools/pages/page_look.h"

class vqLayerTestPageScriptList : public devtools::WordCards {
public:
    void initScriptList(std::span<const std::string> names) { deal(5, names); }
};

class vqTestPageScript : public devtools::Page, public vqInventoryListener {
public:
    static constexpr int samples = 0;  // in place of an order: the scenes that belong to no story
    void initTestPage(int firstOrder); // of the stories; the first one has 0
    void selectInventory(vqCommonScrollViewCardList*, int index, bool, canvas::Vec2) override;

private:
    std::vector<std::string> m_names;
    std::vector<int> m_stories; // one for each name, or none
    bool m_busy = false;
};
