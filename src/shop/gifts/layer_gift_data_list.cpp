#include "shop/gifts/layer_gift_data_list.h"
#include "shop/gifts/layer_gift_data.h"

void vqLayerGiftDataList::initGiftList(std::span<const int64_t> indexes) {
    m_cardSize = vqLayerGiftData::cardSize;
    m_columns = 1;
    initCommonLayerInfo(int(indexes.size()));
    for (const int64_t index : indexes) {
        vqLayerGiftData* card = add(canvas::build<vqLayerGiftData>());
        card->setPosition(getCardPos(int(m_cards.size())));
        card->initGiftData(index);
        m_cards.push_back(card);
    }
}

void vqLayerGiftDataList::refresh() {
    for (vqLayerGiftData* card : m_cards)
        card->updateCard();
}
