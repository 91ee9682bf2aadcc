// The challenge's windows, with answers that our server seldom gives.
#include "events/challenge/ranking_row.h"
#include "events/challenge/window_game_event_vez_honor.h"
#include "events/challenge/window_reward_ranking.h"
#include "shop/shop_fixture.h"

namespace {
using RankingWindows = Served;

TEST_F(RankingWindows, aSeasonThatEarnedNothingIsNotClaimed) {
    const canvas::Weak window = scene()->add(canvas::build<vqWindowRewardRanking>());
    window->initEvent(-1);
    answer(R"({"server_cmd":2028,"reward":{"reward_type":"Nil"}})");
    EXPECT_FALSE(window);
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0]["action"].text(), "request_reward");
}

TEST_F(RankingWindows, thePodiumHoldsOnlyTheRanksThatThereAre) {
    vqGame::the().challenge().pastRankingList = {{.tableIndex = "3"}};
    vqWindowGameEvent_VEZ_Honor::make();
    answer(R"({"server_cmd":2025,"user_rank":0,"user_level":0,"user_score":0,"all_user":2,"ranking_list":[
               {"rank":2,"nickname":"Second"},{"rank":4,"nickname":"Fourth"}]})");
    const canvas::Node *second = pilot.showing("Second"), *fourth = pilot.showing("Fourth");
    ASSERT_TRUE(second && fourth);
    EXPECT_LT(second->toWorld({}).x, canvas::app::window().x * 0.4f);
    EXPECT_LT(fourth->toWorld({}).y, second->toWorld({}).y);
    EXPECT_EQ(std::ranges::count_if(allOf<challenge::RankingRow>(), &canvas::Node::shown), 2);
}

TEST_F(RankingWindows, aHallOfFameThatAHotelsPageLeavesEmptySaysSoAndCanBeLeft) {
    vqWindowGameEvent_VEZ_Honor::make();
    const auto answerWithPage = [&] {
        replyRaw("<html>");
        pilot.steps(20);
    };
    answerWithPage();
    ASSERT_TRUE(pilot.showing("can't be reached") && pilot.press(framework::answer::Only));
    pilot.steps(20);
    back();
    answerWithPage();
    EXPECT_FALSE(pilot.showing("Hall of Fame"));
}
}
