#include "shop/gifts/layer_gift_data.h"
#include "canvas/format.h"
#include "engine/logger.h"
#include "framework/kit/looks.h"
#include "framework/kit/texts.h"
#include "shop/gifts/window_gift_box.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Tile = 1, Message, Stamp, Expiry };
constexpr size_t longestMessage = 500; // bytes; more could not be read in its place
constexpr auto look =
    table(dots<31>(12, 5), picture("ui/Board_collection_14.140.png").at(19, 80).size(161, 116).anchor(0, 0.5f).as(Tile),
          picture("ui/Icn_RewardBox_S.png").at(80, 58).in(Tile),
          label("msg_156", 34, {{17, 106, 122}}).left().at(197, 117).fit(480),
          picture("ui/Borad_message_line.png").at(197, 91).anchor(0, 0.5f),
          label("", 28, {{111, 89, 68}}).left().at(197, 50).wrap(695).fit(0, 84).as(Message));
constexpr auto stamp =
    table(picture("ui/img_collection_post03.png").at(724, 96).anchor(0, 0).as(Stamp),
          clockFace().at(0, 22).scale(0.8f).in(Stamp),
          label("", 26, {{255, 255, 255}, {42, 107, 38}, 2}).left().at(32, 24).fit(120).in(Stamp).as(Expiry));
}

void vqLayerGiftData::initGiftData(int64_t index) {
    setAnchor({0, 0});
    setSize(cardSize);
    if (index >= 0 && size_t(index) < g_news.giftList.size())
        m_gift = g_news.giftList[size_t(index)];
    if (m_gift.msg.size() > longestMessage) {
        vqLogger::the().log(vqLogger::Error, "the message of a gift is too long, and is cut");
        m_gift.msg = std::string(cutText(m_gift.msg, longestMessage));
    }
    m_widgets.start(this, [this](int number) {
        vqLogger::the().log(vqLogger::Debug, "vqLayerGiftData::menuCallback click=%d", number);
        if (g_windowGiftBox)
            g_windowGiftBox->receiveGift(*this);
    });
    updateCard();
}

void vqLayerGiftData::updateCard() {
    m_widgets.clear();
    m_widgets.lay(look);
    m_widgets.setText(Message, m_gift.msg);
    m_widgets.add(textButton(receiveNumber, m_gift.received ? "ui/Btn_N_B" : "ui/Btn_N_A", "button_normal_32", 44)
                      .size(228, 110)
                      .at(925, 80)
                      .anchor(0, 0.5f));
    m_widgets.setEnabled(receiveNumber, !m_gift.received);
    if (m_gift.received)
        return;
    m_widgets.lay(stamp);
    m_widgets.setText(Expiry, getSmallTimeStringForGift(m_gift.expire));
}
