// What a tap on a card of the shop sets going.
#include "canvas/picture.h"
#include "engine/settings.h"
#include "framework/kit/looks.h"
#include "framework/kit/questions.h"
#include "gamedata/rewards.h"
#include "gamedata/shop.h"
#include "gamedata/string_table.h"
#include "net/requests.h"
#include "platform/analytics.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/products.h"
#include "shop/rewards/grants.h"
#include "shop/rewards/window_shop_purchase_result.h"
#include "shop/rewards/window_show_reward.h"
#include "shop/store/layer_shop_card.h"
#include "shop/store/purchase.h"
#include "shop/store/window_shop.h"

using namespace canvas;
using framework::VideoOffer, platform::AdOffer;

namespace {
vqAdWatchData& ads() { return player().getAdWatchDataRef(); }

int64_t ownedCoins() { return vqSave::the().getAsset(vqGameResourceData::Coin); }

int64_t coinsOf(const vqGameDataShop& row) {
    return vqGameDataRewardManager::the().getRewardAsset(row.rewardIndex).getValue(vqGameResourceData::Coin);
}

int rowOfCard(int card) { // the two gift cards have none of their own
    return card == shop::VideoCard ? ad::ShopVideo : card == shop::FreeCoinCard ? ad::ShopFreeCoins : card;
}
}

void vqWindowShop::choose(int shopIndex) {
    if (shopIndex == shop::MoreCard) {
        framework::play(framework::Sound::Tab);
        m_nextPage = WholeList;
        return;
    }
    const vqGameDataShop* row = shop::productOf(rowOfCard(shopIndex));
    if (!row)
        return;
    const bool hasDailyLimit = shopIndex < 0 || shop::costsNoMoney(*row);
    if (hasDailyLimit && !ads().isCanSeeAd(row->index)) // another shop may have had the day's last
        return updateWindow();
    if (!shop::canAllBeHad(row->rewardIndex) || (IS_SINGLE_MODE && shop::isTicket(*row)))
        return framework::tell(*this, textOf("msg_needs_server"));

    if (shopIndex == shop::FreeCoinCard)
        takeFreeCoins();
    else if (shopIndex == shop::VideoCard)
        watchForCoins();
    else if (shop::costsNoMoney(*row) && row->typeParam1 == "ad")
        watchFor(*row);
    else if (shop::costsNoMoney(*row) && row->typeParam1 == "free")
        takeForNothing(*row);
    else if (!row->iapId.empty())
        pay(*row);
}

// --- the two gift cards ---

void vqWindowShop::takeFreeCoins() {
    ads().addAdWatchCount(ad::ShopFreeCoins);
    player().getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_SHOP_FREE_CARD);
    giveAdReward(ad::ShopFreeCoins);
}

void vqWindowShop::watchForCoins() {
    m_video.show(*this,
                 {.place = ad::ShopVideo,
                  .countsWhen = VideoOffer::Started,
                  .quest = QUEST_COUNT_AD_SHOP,
                  .report = AdOffer::Shop},
                 [this](bool earned) { earned ? giveAdReward(ad::ShopVideo) : updateWindow(); });
}

void vqWindowShop::giveAdReward(int shopIndex) {
    const vqGameDataShop* row = shop::productOf(shopIndex);
    if (!row || !parent())
        return updateWindow();
    trackEventLogCoinGet(platform::CoinsFromAd, coinsOf(*row), ownedCoins() + coinsOf(*row));
    framework::play(framework::Sound::Gain);
    m_celebration = vqWindowShowReward::show(*parent(), z() + 1, row->rewardIndex, true, [self = Weak(this)] {
        if (self)
            self->updateWindow();
    });
}

// --- offers ---

void vqWindowShop::takeForNothing(const vqGameDataShop& row) {
    ads().addAdWatchCount(row.index);
    purchase(&row);
}

void vqWindowShop::watchFor(const vqGameDataShop& row) {
    m_video.show(*this,
                 {.place = row.index, .quest = QUEST_COUNT_AD_SHOP, .report = AdOffer::Shop, .paysWithoutVideo = true},
                 [this, &row](bool earned) { earned ? purchase(&row) : updateWindow(); });
}

void vqWindowShop::pay(const vqGameDataShop& row) {
    platform::Store::the().pay(row.iapId); // vqPurchase hears how it ends
}

void vqWindowShop::purchase(const vqGameDataShop* row, const std::string& requestId) {
    if (!row || m_purchase.isUnderWay()) // a payment is reserved, and its turn comes with the next list
        return;
    netShopLog("purchase", "do_purchase", row->iapId, 1);
    const auto answered = [this, row, requestId](bool ok) {
        if (ok) {
            vqPurchase::the().settle(requestId);
            showPurchased(*row);
        }
        updateClosing();
    };
    if (IS_SINGLE_MODE)
        return answered(purchaseOnDevice(*row, requestId));
    Json request = net::action("purchase").set("use_cash", true).set("shop_index", row->index).set("shop_type", m_type);
    if (!requestId.empty())
        request.set(net::requestId, requestId);
    m_purchase.send(net::Request::Shop, request, answered);
    updateClosing();
}

bool vqWindowShop::purchaseOnDevice(const vqGameDataShop& row, const std::string& requestId) {
    const bool isNew = requestId.empty() || player().creditedPayments.insert(requestId).second;
    return shop::creditOnDevice(isNew ? shop::Rewards(row.rewardIndex) : shop::Rewards());
}

void vqWindowShop::showPurchased(const vqGameDataShop& row) {
    if (!parent())
        return;
    if (shop::isTicket(row)) {
        framework::play(framework::Sound::Reward);
        tell(*this, textOf(row.descId), {}, {.title = "msg_178"});
        parent()
            ->add(build<vqActionFlyAsset>(), z() + 2)
            ->initActionShopEventIcon(Picture::load(row.titleImage + ".png"));
        return updateWindow();
    }
    auto* result = parent()->add(build<vqWindowShopPurchaseResult>(), z() + 1);
    result->initResult(row.index, {}, row.rewardIndex, "");
    result->closeWhenSeen([self = Weak(this)] {
        if (self)
            self->updateWindow();
    });
    m_celebration = result;
    trackEventLogCoinGet(platform::CoinsFromPurchase, coinsOf(row), ownedCoins());
}
