#include "shop/offers/window_force_ad_popup.h"
#include "engine/lib.h"
#include "engine/settings.h"
#include "framework/kit/buttons.h"
#include "framework/kit/looks.h"
#include "gamedata/milestones.h"
#include "gamedata/string_table.h"
#include "net/requests.h"
#include "net/trade.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/rewards/grants.h"
#include "shop/rewards/layer_charge_effect.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Art = 1, Words, Amount, Coin, Watch = 1000 };
constexpr int coin = vqGameResourceData::Coin;
constexpr float amountRoom = 280;
constexpr auto look =
    table(board("ui/Board_N_J02", 1113, 790), ribbon("", 556, 621), cornerClose(1113, 790), dots<11>(658, 453),
          label("msg_298", 38).at(846, 359).wrap(392).fit(0, 170), icon(coin).at(704, 507).as(Coin),
          label("", 54, {{255, 235, 100}, {90, 33, 33}, 3}).left().at(752, 507).fit(amountRoom).as(Amount));

constexpr auto art(const char* file, Vec2 size, Vec2 words) {
    return table(picture(file).at(346, 403).size(size.x, size.y).as(Art),
                 label("", 28, black).at(words.x, words.y).fit(460).in(Art).as(Words));
}

constexpr struct Offer {
    int least, most;
    int64_t doneBit;
    int adIndex; // counted by the server alone
    std::array<Widget, 2> art;
} offers[] = {
    {1000, 1000, once::FirstCoinOffer, ad::FirstCoinOffer, art("ui/img_popup01.png", {582, 414}, {285, 334})},
    {500, 1500, once::SecondCoinOffer, ad::SecondCoinOffer, art("ui/img_popup02.png", {583, 402}, {290, 316})}};

const Offer* offerOf(int type) { return type >= 1 && size_t(type) <= std::size(offers) ? &offers[type - 1] : nullptr; }

const ListedWindow listed[] = {
    {"coins for a video",
     [](Node* parent) { openWindow<vqWindowForceAdPopup>(parent, vqWindowForceAdPopup::FirstCoins); }},
    {"surprise coins",
     [](Node* parent) { openWindow<vqWindowForceAdPopup>(parent, vqWindowForceAdPopup::SurpriseCoins); }}};
}

void vqWindowForceAdPopup::initWindow(int type) {
    m_type = type;
    initForceAd();
    lay(look);
    widgets.setText(titleId, textOf("force_ad_title_" + std::to_string(type)));
    widgets.addButton(place(Watch).at(556, 123), makeAdButton(textOf("msg_292")));
    const Offer* offer = offerOf(type);
    if (!offer)
        return widgets.setText(Amount, "0");
    widgets.lay(offer->art);
    widgets.setText(Words, textOf("force_ad_desc_" + std::to_string(type)));
    widgets.setText(Amount, std::to_string(offer->least) +
                                (offer->most == offer->least ? "" : "~" + std::to_string(offer->most)));
    const Vec2 toMiddle{(amountRoom - widgets.node(Amount)->bounds().w) / 2, 0};
    for (Node* part : {widgets.node(Coin), widgets.node(Amount)})
        part->setPosition(part->position() + toMiddle);
}

void vqWindowForceAdPopup::initForceAd() {
    if (m_type != SurpriseCoins)
        return;
    player().setClearGameEvent(offerOf(m_type)->doneBit, true);
    if (IS_SINGLE_MODE)
        vqSave::the().saveGame(false);
}

int vqWindowForceAdPopup::drawCoins(int type) {
    constexpr int luckyFrom = 1200, luckyPercent = 10;
    const Offer* offer = offerOf(type);
    if (!offer || offer->least == offer->most)
        return offer ? offer->most : 0;
    return vqLib::isMatchProbability(luckyPercent) ? vqLib::nextRandom(luckyFrom, offer->most)
                                                   : vqLib::nextRandom(offer->least, luckyFrom);
}

void vqWindowForceAdPopup::clickWatchAd() {
    if (m_video.isRunning() || m_isPaid)
        return;
    const Offer* offer = offerOf(m_type);
    setLocked(m_video.show(*this, {.place = offer ? offer->adIndex : 0}, [this](bool earned) {
        const auto close = [this] {
            setLocked(false);
            closeWindow();
        };
        m_isPaid = earned;
        if (!earned)
            return close();
        giveAdReward();
        board()->setVisible(false);
        after(vqLayerChargeEffect::briefly, close); // or the town's next popup would open below the coins
    }));
}

void vqWindowForceAdPopup::giveAdReward() {
    if (m_type == FirstCoins)
        player().setClearGameEvent(offerOf(m_type)->doneBit, true);
    const vqGameResourceData coins = net::amountOf(coin, drawCoins(m_type));
    if (IS_SINGLE_MODE)
        shop::creditOnDevice({}, coins);
    else // they come with the answer
        netSendAddAsset(coins, false, nullptr, "force_ad_" + std::to_string(m_type));
    play(Sound::Gain);
    if (parent())
        vqLayerChargeEffect::show(*parent(), coin, coins.getValue(coin));
}

void vqWindowForceAdPopup::leave() {
    if (isRemoved())
        return;
    vqWindowCommon::leave();
    showNextTownPopup();
}
