// The puzzle stages as cards. A tap makes one the player's next.
#pragma once
#include "devtools/pages/page_look.h"

class vqLayerTestPageStageList : public devtools::WordCards {
public:
    void initStageList(std::span<const int> stages);
};

class vqTestPageStage : public devtools::Page, public vqInventoryListener {
public:
    void initTestPage(int firstPosition); // from 1; all of them when there are fewer
    void selectInventory(vqCommonScrollViewCardList*, int index, bool, canvas::Vec2) override;

private:
    std::vector<int> m_stages;
};
