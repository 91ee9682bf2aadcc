#include "shop/gifts/window_gift_box.h"
#include "collection/figures.h"
#include "engine/screen_metrics.h"
#include "engine/settings.h"
#include "framework/kit/looks.h"
#include "gamedata/string_table.h"
#include "platform/analytics.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/gifts/layer_gift_data.h"
#include "shop/gifts/layer_gift_data_list.h"
#include "shop/rewards/layer_charge_effect.h"
#include "shop/rewards/window_show_reward.h"
#include <numeric>

using namespace canvas;
using namespace framework;

namespace {
enum { Envelope = 1, Letter, Nickname, Contents, None, Postman };
constexpr auto look =
    table(board("ui/Board_collection_56.2", 1303, 698), picture("ui/Clip_A04.png").at(184, 656).anchor(0, 0).z(100),
          picture("ui/Clip_A05.png").at(1207, 626).anchor(0, 0).z(100),
          picture("ui/Borad_message_1024.830.png").at(651, -91).anchor(0.5f, 0).z(-2).as(Envelope),
          label("msg_158", 26, {{111, 89, 68}}).at(691, 36).fit(1200).in(Envelope),
          slice("ui/Board_collection_57.04", 1303, 820).at(-48, 40).anchor(0, 0).turned(4).z(-1).as(Letter),
          picture("ui/texture_Board_collection_57.04_character.png").at(20, 802).anchor(0, 1).in(Letter),
          label("msg_271", 30, {{120, 85, 50}}).left().at(50, 772).in(Letter),
          label("", 40).left().at(50, 728).fit(380).in(Letter).as(Nickname));

constexpr Widget postman(const char* state) { return person("Chr_032", state).dressedAs(49).in(Postman); }
constexpr auto empty =
    table(place(Contents), label("", 50, {{212, 113, 16}}).at(651, 232).fit(1150).in(Contents).as(None),
          picture("ui/texture_message01.png").at(651, 281).anchor(0.5f, 0).in(Contents),
          clip(Postman, 1000, 500).at(150, 289).z(2).in(Contents), postman("Friendly_Front").at(500, 8).scale(0.7f));
constexpr auto filled = table(place(Contents), clip(Postman, 500, 500).at(900, 695).z(2).in(Contents),
                              postman("Idle_Front").at(190, -40).scale(0.54f));

const ListedWindow listed("gift box", [](Node* parent) { vqWindowGiftBox::make(parent, modalHeight); });
}

vqWindowGiftBox* vqWindowGiftBox::make(Node* parent, int z) {
    vqWindowGiftBox* window = g_windowGiftBox = parent->add(build<vqWindowGiftBox>(), z);
    window->lay(look);
    window->board()->setPosition(window->board()->position() - Vec2{0, 40 * getGameUiScale()});
    window->widgets.setText(Nickname, collection::playersName());
    window->requestGiftList();
    return window;
}

vqWindowGiftBox::~vqWindowGiftBox() {
    if (g_windowGiftBox == this)
        g_windowGiftBox = nullptr;
}

void vqWindowGiftBox::requestGiftList() {
    setBackKeyEnabled(false);
    m_errand.send(net::Request::GiftList, Json::object(), [this](bool ok) {
        ok || IS_SINGLE_MODE ? initGiftListWindow() : closeUnanswered();
        setBackKeyEnabled(true);
        if (!widgets.node(closeNumber))
            widgets.add(closeButton(Close::Corner, 1280, 582));
    });
}

void vqWindowGiftBox::initGiftListWindow() {
    widgets.remove(Contents);
    std::vector<int64_t> indexes(IS_SINGLE_MODE ? 0 : g_news.giftList.size());
    std::iota(indexes.begin(), indexes.end(), 0);
    if (indexes.empty()) {
        widgets.lay(empty);
        return widgets.setText(None, textOf(IS_SINGLE_MODE ? "gifts_need_server" : "msg_157"));
    }
    widgets.lay(filled);
    m_cards = addCardList<vqLayerGiftDataList>(widgets.node(Contents), {60, 17, 1173, 637});
    m_cards->initGiftList(indexes);
}

std::vector<std::string> vqWindowGiftBox::getGift(std::string_view key) {
    std::vector<std::string> keys;
    for (const vqGiftData& gift : g_news.giftList)
        if (key == everyGift || key == gift.db_key)
            keys.push_back(gift.db_key);
    return keys;
}

void vqWindowGiftBox::receiveGift(vqLayerGiftData& card) {
    tabSound();
    if (!card.getGiftDataRef().received)
        receiveGift(card.getGiftDataRef().db_key);
}

void vqWindowGiftBox::receiveGift(std::string_view key) {
    if (m_errand.isUnderWay())
        return;
    const std::vector<std::string> keys = getGift(key);
    auto list = Json::array();
    for (const std::string& one : keys)
        list.push(one);
    g_news.receivedFrom.clear(); // of the gift before
    m_errand.send(net::Request::ReceiveGifts, Json::object().set("received_key_list", list), [this, keys](bool ok) {
        if (!ok)
            return;
        markReceived(keys);
        refreshWindow();
        showReceived();
    });
}

void vqWindowGiftBox::markReceived(std::span<const std::string> keys) {
    for (int i = 0; vqLayerGiftData* card = m_cards ? m_cards->getLayerGiftData(i) : nullptr; ++i)
        card->getGiftDataRef().received |= std::ranges::count(keys, card->getGiftDataRef().db_key) > 0;
}

void vqWindowGiftBox::refreshWindow() {
    if (m_cards)
        m_cards->refresh();
}

void vqWindowGiftBox::showReceived() {
    const int slot = g_news.receivedAsset.getHasValueType();
    if (g_news.receivedFrom != "gift" || !parent() || (g_news.receivedRewardIndexList.empty() && slot < 0))
        return;
    play(Sound::Gain);
    if (!g_news.receivedRewardIndexList.empty()) {
        vqWindowShowReward::show(*parent(), z() + 1, g_news.receivedRewardIndexList, false);
        return;
    }
    if (slot == vqGameResourceData::Coin)
        trackEventLogCoinGet(platform::CoinsFromGift, g_news.receivedAsset.getValue(slot),
                             vqSave::the().getAsset(slot));
    vqLayerChargeEffect::show(*parent(), slot, g_news.receivedAsset.getValue(slot));
}
