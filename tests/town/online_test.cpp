#include "collection/window_get_building_reward_all.h"
#include "framework/kit/window_common.h"
#include "net/requests.h"
#include "net/trade.h"
#include "support/rent_bubble.h"
#include "support/running_game.h"

namespace {
struct TownOnline : testing::Test { // the café has filled up while the game was off
    const Device device;
    std::optional<OnlineRun> run;
    int64_t coins = 0;

    TownOnline() {
        run.emplace(device).goToTown();
        run.emplace(device).pilot.setClock(canvas::app::nowMs() + 2 * 3'600'000);
        run->goToTown(); // the first visit has used up the offer that greets a new player
        run->pilot.steps(60);
        coins = vqSave::the().getAsset(vqGameResourceData::Coin);
    }

    void tapBubble() {
        constexpr int cafe = 1;
        ASSERT_TRUE(vqGame::the().getCurrentGameMap()->getWindowBuildingReward(cafe)->visible());
        tapRentBubble(run->pilot, cafe);
    }

    static void loseFirstAnswer() { // the server has paid by then
        vqNetwork::the().carrier = [isLost = false](canvas::HttpPost post, canvas::HttpAnswer answer) mutable {
            const bool loses =
                post.tag == std::to_string(int(net::Request::BuildingRewards)) && !std::exchange(isLost, true);
            canvas::post(std::move(post), {},
                         [=](const canvas::HttpReply& reply) { answer(loses ? canvas::HttpReply() : reply); });
        };
    }

    void expectPaidOnce() {
        run->pilot.steps(90);
        EXPECT_EQ(vqSave::the().getAsset(vqGameResourceData::Coin), coins + 10);
        EXPECT_EQ(player().getDailyQuestStatics().getQuestCount(QUEST_COUNT_BUILDING_COINS), 10);
        EXPECT_FALSE(player().isExistBuildingReward());
    }
};
}

TEST_F(TownOnline, the_cafe_fills_while_the_game_is_off_and_a_tap_collects) {
    tapBubble();
    expectPaidOnce();
}

TEST_F(TownOnline, after_the_computer_slept_hearts_and_bubbles_are_as_the_server_has_them) {
    tapBubble();
    netSendAddAsset(net::amountOf(vqGameResourceData::Heart, 4), true, nullptr, "use_item");
    run->pilot.steps(90);
    ASSERT_TRUE(vqSave::the().getAsset(vqGameResourceData::Heart) == 1 && !player().isExistBuildingReward());
    run->pilot.setClock(canvas::app::nowMs() + 2 * 3'600'000);
    run->pilot.steps(30);
    EXPECT_EQ(vqSave::the().getAsset(vqGameResourceData::Heart), 5);
    EXPECT_EQ(player().getBuildingRewardData(1).currentRewardCount, 10);
}

TEST_F(TownOnline, a_tap_collects_though_its_answer_is_lost) {
    loseFirstAnswer();
    tapBubble();
    expectPaidOnce();
    EXPECT_EQ(run->count("connection fail and retry"), 1u);
}

TEST_F(TownOnline, collect_all_shows_what_came_though_its_answer_is_lost) {
    loseFirstAnswer();
    openWindow<vqWindowGetBuildingRewardAll>(canvas::app::scene());
    expectPaidOnce();
    EXPECT_EQ(run->count("connection fail and retry"), 1u);
    EXPECT_TRUE(run->pilot.showing("+10"));
}

TEST_F(TownOnline, an_event_whose_answer_comes_late_is_presented_all_the_same) {
    vqNetwork::the().answersAfter = 2;
    vqNetwork::the().connect(net::Request::GameEvents, net::action("activate").set("event_index", 11)); // as a win does
    run->pilot.steps(100);
    EXPECT_FALSE(run->pilot.showing("Vera's Lucky Boxes"));
    EXPECT_TRUE(run->pilot.until([&] { return run->pilot.showing("Vera's Lucky Boxes"); }, 300));
}
