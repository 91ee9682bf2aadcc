/*
 * Runs net::trade and the reward video against a played server and checks both what the save holds
 * and what was sent. The fixture empties the assets, gives 1000 Coin and notes each request as its
 * number, its action and " paid" if is_use is set. A trade changes the assets at once, while the
 * save and its requests need a step of the pilot, so the tests trade first, step, and only then
 * compare the list. The video test drives time alone.
 */
#include "framework/kit/reward_video.h"
#include "net/trade.h"
#include "progress/game_progress.h"
#include "support/played_server.h"
#include <gtest/gtest.h>

namespace {
using canvas::Json;
using enum vqGameResourceData::Slot;

struct Trade : testing::Test, PlayedServer {
    std::vector<std::string> sent;
    Trade() {
        save.setAsset({});
        save.setAsset(Coin, 1000);
        network.onRequest = [this](net::Request request, const Json& parameters) {
            sent.push_back(std::to_string(int(request)) + " " + parameters["action"].text() +
                           (parameters["is_use"].flag() ? " paid" : ""));
        };
    }
    int spent() const { return player().getDailyQuestStatics().getQuestCount(QUEST_COUNT_COINS_SPENT); }
};

// Both trades happen before the single step, so one pair of closing requests has to serve them
// both.
TEST_F(Trade, goodsGoBeforeTheirPriceAndAllIsSavedOnce) {
    const auto handOver = [&] { network.connect(net::Request::Shop, net::action("outfit")); };
    EXPECT_TRUE(net::trade({.price = net::amountOf(Coin, 400),
                            .goods = net::amountOf(InGameItem1, 3),
                            .reason = "buy",
                            .handOver = handOver}));
    EXPECT_TRUE(net::trade({.price = net::amountOf(Coin, 500),
                            .goods = net::amountOf(Heart, 5),
                            .reason = "hearts",
                            .isCountedByQuests = false}));
    // 1000 - 400 - 500 leaves 100.
    EXPECT_TRUE(save.getAsset(Coin) == 100 && save.getAsset(InGameItem1) == 3 && save.getAsset(Heart) == 5);
    // Only the first 400 count, as the second trade sets isCountedByQuests to false.
    EXPECT_EQ(spent(), 400);
    pilot.steps(1);
    // handOver's own request comes first, then for each trade the goods and after them the line
    // marked as paid.
    EXPECT_EQ(sent, (std::vector<std::string>{"23 outfit", "16 buy", "16 buy paid", "16 hearts", "16 hearts paid",
                                              "31 update_statics", "13 "}))
        << "the last two come with the save";
}

TEST_F(Trade, whoCanNotPayKeepsAllAndGetsNothing) {
    // One coin more than the player has; a handOver that runs in spite of this fails the test.
    EXPECT_FALSE(
        net::trade({.price = net::amountOf(Coin, 1001), .goods = net::amountOf(Heart, 5), .handOver = [] { FAIL(); }}));
    pilot.steps(1);
    EXPECT_TRUE(save.getAsset(Coin) == 1000 && save.getAsset(Heart) == 0 && spent() == 0 && sent.empty());
}

TEST_F(Trade, aVideoThatNeverStartsCountsAsClosed) {
    engine::settings::set("ads", "watch");
    canvas::Node* window = scene()->add(canvas::build<canvas::Node>());
    framework::RewardVideo video;
    std::vector<bool> ended;
    const auto show = [&] { video.show(*window, {}, [&](bool earned) { ended.push_back(earned); }); };
    show();
    vqAdx_initListener(&video); // it hears nothing
    // Sixty steps make a second: after 10 s the video still counts as running, after 21 s it has
    // been given up.
    pilot.steps(10 * 60);
    EXPECT_TRUE(video.isRunning() && ended.empty());
    pilot.steps(11 * 60);
    EXPECT_EQ(ended, std::vector{false});
    // The same object must be usable again after giving up, and the first showing must not report
    // a second end.
    show();
    pilot.steps(22 * 60);
    EXPECT_EQ(ended, (std::vector{false, true}));
}
}
