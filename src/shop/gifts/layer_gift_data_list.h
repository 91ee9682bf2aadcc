#pragma once
#include "framework/kit/card_list.h"

class vqLayerGiftData;

class vqLayerGiftDataList : public framework::Cards<vqLayerGiftData> {
public:
    void initGiftList(std::span<const int64_t> indexes); // places in g_news.giftList
    vqLayerGiftData* getLayerGiftData(int i) const { return cardAt(i); }
    void refresh();
};
