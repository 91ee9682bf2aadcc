#include "shop/gifts/layer_gift_data_list.h"
#include "shop/gifts/layer_gift_data.h"

void vqLayerGiftDataList::initGiftList(std::span<const int64_t> indexes) {
    m_cardSize = vqLayerGiftData::cardSize;
    m_columns = 1;
    deal(indexes, &vqLayerGiftData::initGiftData);
}

void vqLayerGiftDataList::refresh() {
    for (vqLayerGiftData* card : cards())
        card->updateCard();
}
