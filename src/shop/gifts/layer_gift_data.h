#pragma once
#include "framework/kit/widgets.h"
#include "net/server_news.h"

// One gift in the gift box, with the button that takes it.
class vqLayerGiftData : public canvas::Node {
public:
    static constexpr canvas::Vec2 cardSize{1173, 150};
    static constexpr int receiveNumber = 100;
    void initGiftData(int64_t index); // its place in g_news.giftList
    void updateCard();
    vqGiftData& getGiftDataRef() { return m_gift; }

private:
    vqGiftData m_gift;
    framework::Widgets m_widgets;
};
