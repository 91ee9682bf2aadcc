// The challenge's windows, with answers that our server seldom gives.
#include "events/challenge/ranking_board.h"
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

TEST_F(RankingWindows, theWheelScrollsTheListButNotBehindTheTableOfRewards) {
    auto* board = challenge::RankingBoard::addTo(*scene(), challenge::RankingBoard::InWindow, 1, {});
    vqGame::the().challenge().rankingList = std::vector<puz_challenge_list>(20);
    board->draw();
    const canvas::Node* first = allOf<challenge::RankingRow>().front();
    auto turn = [&, before = first->position().y](float notches) mutable {
        pilot.wheel(notches * canvas::wheelNotch);
        pilot.steps(1);
        return first->position().y - std::exchange(before, first->position().y);
    };
    pilot.tap(first->toWorld({}));
    EXPECT_EQ(turn(-1), 0) << "it is at its top";
    EXPECT_GT(turn(0.5f), 0);
    board->showRewards();
    EXPECT_EQ(turn(-0.5f), 0);
}

TEST_F(RankingWindows, aHallOfFameThatAHotelsPageLeavesEmptySaysSoAndCanBeLeft) {
    vqWindowGameEvent_VEZ_Honor::make();
    const auto answerWithPage = [&] {
        replyRaw("<html>");
        pilot.steps(30);
    };
    answerWithPage();
    ASSERT_TRUE(pilot.showing("can't be reached") && pilot.press(framework::answer::Only));
    pilot.steps(20);
    back();
    answerWithPage();
    EXPECT_FALSE(pilot.showing("Hall of Fame"));
}
}
