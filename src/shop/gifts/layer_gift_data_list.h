#pragma once
#include "framework/kit/card_list.h"

class vqLayerGiftData;

class vqLayerGiftDataList : public vqCommonScrollViewCardList {
public:
    void initGiftList(std::span<const int64_t> indexes); // places in g_news.giftList
    vqLayerGiftData* getLayerGiftData(int i) const {
        return i >= 0 && size_t(i) < m_cards.size() ? m_cards[size_t(i)] : nullptr;
    }
    void refresh();

private:
    std::vector<vqLayerGiftData*> m_cards;
};
