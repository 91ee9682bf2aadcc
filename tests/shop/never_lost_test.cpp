// With the real server: whatever is cut off or closed, the player has his goods once, or still has their price.
#include "canvas/http.h"
#include "framework/boosts.h"
#include "gamedata/rewards.h"
#include "net/own_server.h"
#include "net/requests.h"
#include "progress/buffs.h"
#include "shop/fortune/fortune.h"
#include "shop/fortune/window_daily_reward.h"
#include "shop/gifts/window_gift_box.h"
#include "shop/hearts/energy_cells.h"
#include "shop/hearts/hearts_page.h"
#include "shop/hearts/machine_page.h"
#include "shop/hearts/window_heart_default.h"
#include "shop/offers/window_force_ad_popup.h"
#include "shop/store/purchase.h"
#include "shop/store/window_buy_skin.h"
#include "shop_fixture.h"
#include "support/running_game.h"
#include <csignal>

namespace {
using namespace canvas;
using Assets = vqGameResourceData;
using enum Assets::Slot;

Assets amounts(std::initializer_list<std::pair<int, int>> some) {
    Assets all;
    for (const auto& [slot, amount] : some)
        all.setValue(slot, amount);
    return all;
}

void settle(Pilot& pilot) {
    pilot.steps(2);
    EXPECT_TRUE(pilot.until([] { return !vqNetwork::the().isWaiting(); }, 600));
    pilot.steps(2);
}

// Does it up to the step in which its requests are made, and answers what that changes.
using Deed = Assets (*)(Pilot&);

Assets payForCoins(Pilot& pilot) {
    openShop();
    settle(pilot);
    chooseCard(101);
    EXPECT_TRUE(pilot.until([] { return !vqPurchase::the().isUsingStore(); }));
    return amounts({{Coin, 1000}});
}

Assets takeFreeCoins(Pilot& pilot) {
    openShop();
    settle(pilot);
    chooseCard(shop::FreeCoinCard);
    return amounts({{Coin, 100}});
}

Assets buyHearts(Pilot& pilot) {
    vqWindowHeartDefault::make(canvas::app::scene(), vqWindowHeartDefault::Hearts);
    EXPECT_TRUE(pilot.until([&] { return pilot.press(shop::HeartsPage::Buy); }, 60));
    return amounts({{Coin, -1000}, {Heart, 5}});
}

Assets takeDailyPresent(Pilot& pilot) {
    openShop();
    settle(pilot);
    chooseCard(shop::MoreCard);
    pilot.steps(1);
    chooseCard(1000);
    return amounts({{Coin, 100}});
}

Assets watchForCoins(Pilot& pilot) {
    openWindow<vqWindowForceAdPopup>(canvas::app::scene(), vqWindowForceAdPopup::FirstCoins);
    EXPECT_TRUE(pilot.press(1000) && pilot.until([] { return allOf<vqWindowForceAdPopup>().empty(); }));
    return amounts({{Coin, 1000}});
}

Assets buyOutfit(Pilot&) {
    const Call call;
    openWindow<vqWindowBuySkin>(canvas::app::scene(), 0, "Skin_2")->doBuy();
    return amounts({{Coin, -2000}});
}

Assets boostOutfit(Pilot& pilot) {
    vqGame::the().boosts().smartBoostSkinName = "Skin_2";
    vqWindowHeartDefault::make(canvas::app::scene(), vqWindowHeartDefault::Machine);
    for (int tap = 0; tap < 20 && !shop::checkECellReady(); ++tap)
        pilot.press(shop::MachinePage::FirstCell + int(shop::Multi));
    const int cells = vqGame::the().boosts().eCellInserted[shop::Multi];
    EXPECT_TRUE(pilot.press(shop::MachinePage::Activate));
    return amounts({{MultiCell, -cells}});
}

Assets takeGift(Pilot& pilot) {
    vqWindowGiftBox::make(canvas::app::scene(), framework::modalHeight);
    settle(pilot);
    g_windowGiftBox->receiveGift("1");
    return amounts({{Coin, 500}});
}

Assets drawFortune(Pilot& pilot) {
    auto* window = vqWindowDailyReward::make(canvas::app::scene(), framework::modalHeight);
    pilot.tap(vqWindowDailyReward::getHoroscopeCardPos(0) + Vec2{20, 20});
    pilot.steps(70);
    int reward = -1;
    vqNetwork::the().onRequest = [&](net::Request, const Json& what) { reward = int(what["reward_index"].number()); };
    window->getFortune();
    vqNetwork::the().onRequest = nullptr;
    return vqGameDataRewardManager::the().getRewardAsset({&reward, 1});
}

constexpr Deed deeds[] = {payForCoins, takeFreeCoins, buyHearts, takeDailyPresent, watchForCoins,
                          buyOutfit,   boostOutfit,   takeGift,  drawFortune};

struct NeverLost : testing::Test {
    Device device;
    std::optional<OnlineRun> run;
    Assets due;

    void start() {
        run.reset();
        run.emplace(device, [] {
            engine::settings::set("store", "pay");
            engine::settings::set("ads", "watch");
        });
        run->goToTown();
    }
    NeverLost() { // a player who is short of hearts, and has cells
        start();
        netSendAddAsset(amounts({{Heart, 3}}), true, nullptr, "use_item");
        netSendAddAsset(amounts({{MultiCell, 100}}), false, nullptr, "cell_bonus");
        settle(run->pilot);
        due = vqSave::the().getAsset();
    }
    void expectWhatIsDue() { EXPECT_EQ(vqSave::the().getAsset().makeJsonValue().dump(), due.makeJsonValue().dump()); }
    void expectAllDone() {
        expectWhatIsDue();
        EXPECT_EQ(player().getCharacterSkin(0), "Skin_2");
        EXPECT_TRUE(player().isPurchasedSkin(0, "Skin_2") && shop::hasDrawnToday());
        EXPECT_EQ(player().getDailyQuestStatics().getQuestCount(QUEST_COUNT_FORTUNE_DRAWN), 1);
        EXPECT_FALSE(player().getAdWatchData().isCanSeeAd(ad::ShopFreeCoins) ||
                     vqPurchase::the().isExistReservedPurchase());
        const vqBuff* boost = vqBuffManager::the().getExistBuff(200);
        ASSERT_TRUE(boost);
        EXPECT_LT(boost->getRemainTime(), vqGameDataRewardManager::the().getCommonGameDataByIndex(5000)->value2 * 90)
            << "twice";
    }
    void closeWindows() {
        const Call call;
        while (canvas::app::scene()->children().back()->z() >= framework::modalHeight)
            canvas::app::scene()->children().back()->leave();
    }
};

TEST_F(NeverLost, whenEachRequestIsDroppedOnceAndThenItsAnswer) {
    vqNetwork::the().carrier = [tries = 0](HttpPost post, HttpAnswer answer) mutable {
        const int attempt = post.tag.empty() ? 2 : tries++ % 3;
        if (attempt == 0)
            return canvas::app::post([answer] { answer({}); });
        canvas::post(post, {}, [=](const HttpReply& reply) { answer(attempt == 1 ? HttpReply() : reply); });
    };
    for (const Deed deed : deeds) {
        due += deed(run->pilot);
        settle(run->pilot);
        expectWhatIsDue();
        closeWindows();
    }
    start();
    expectAllDone();
}

TEST_F(NeverLost, whenTheGameIsClosedInTheStepOfTheTap) {
    for (const Deed deed : deeds) {
        due += deed(run->pilot);
        start();
        openShop(); // a payment whose answer nobody heard is sent again
        settle(run->pilot);
        closeWindows();
        expectWhatIsDue();
    }
    expectAllDone();
}

TEST_F(NeverLost, aPaymentSurvivesAKillAtEachOfItsSteps) {
    enum Moment { BeforeItIsSent, BeforeItsAnswer, ServerBefore, ServerAfter };
    for (const Moment moment : {BeforeItIsSent, BeforeItsAnswer, ServerBefore, ServerAfter}) {
        const auto killServer = [] { kill(net::OwnServer::the().process(), SIGKILL); };
        vqNetwork::the().carrier = [=](HttpPost post, HttpAnswer answer) {
            const bool isPurchase =
                Json::parse(net::unpackRequest(post.body).value_or("{}")).value()["p"]["action"].text() == "purchase";
            if (isPurchase && moment == ServerBefore)
                killServer();
            if (!isPurchase || moment != BeforeItIsSent)
                canvas::post(post, {}, [=](const HttpReply& reply) {
                    if (isPurchase && moment == ServerAfter)
                        killServer();
                    if (!isPurchase) // a killed game hears nothing
                        answer(reply);
                });
        };
        due += payForCoins(run->pilot);
        run->pilot.steps(10);
        start();
        EXPECT_TRUE(vqPurchase::the().isExistReservedPurchase()) << moment;
        openShop();
        settle(run->pilot);
        expectWhatIsDue();
        EXPECT_FALSE(vqPurchase::the().isExistReservedPurchase()) << moment;
        closeWindows();
    }
}

TEST_F(NeverLost, aPaymentThatTheServerCantTakeWaitsAndTheShopStaysOpen) {
    int tries = 0;
    const auto fail = [&] {
        vqNetwork::the().carrier = [&](HttpPost post, HttpAnswer answer) {
            if (Json::parse(net::unpackRequest(post.body).value_or("{}")).value()["p"]["action"].text() != "purchase")
                return canvas::post(post, {}, answer);
            ++tries;
            canvas::app::post([answer] { answer({.status = 500, .body = "", .tag = "", .error = ""}); });
        };
    };
    fail();
    const Assets paid = payForCoins(run->pilot);
    run.reset();
    run.emplace(device, fail);
    run->goToTown();
    settle(run->pilot);
    tries = 0;
    openShop();
    settle(run->pilot);
    EXPECT_EQ(tries, 0) << "the player would wait for it, and the game would end";
    due += paid;
    start();
    expectWhatIsDue();
}
}
