// The café of the pack brings 10 coins in 60 minutes from the start; the stall opens later.
#include "gamedata/quest_count.h"
#include "support/server_desk.h"

using net::action, net::Command, net::Request;

TEST(ServerBuildings, fill_by_the_clock_and_pay_once) {
    ServerDesk desk;
    const auto ask = [&](const canvas::Json& parameters) { return desk.ask(Request::BuildingRewards, parameters); };
    const auto record = [](const ServerAnswer& answer) {
        const canvas::Json& one = answer[Command::BuildingRewards]["update_state"].items()[0];
        return std::array{one["current_reward_count"].number(), one["next_remain_time"].number(),
                          one["full_remain_time"].number()};
    };
    using Record = std::array<int64_t, 3>;
    const canvas::Json collect = action("get_reward").set("reward_index", 1);
    const ServerAnswer login = desk.login();
    const int coins = login.asset(vqGameResourceData::Coin);
    EXPECT_EQ(login[Command::BuildingRewards]["state"].items().size(), 1u);
    EXPECT_TRUE(ask(collect).isRefused());

    desk.later(10 * 60 + 20);
    desk.restart();
    desk.login();
    EXPECT_EQ(record(ask(action("update_state").set("building_id", 1))), (Record{1, 100, 2980}));
    const ServerAnswer paid = ask(collect);
    EXPECT_EQ(paid.asset(vqGameResourceData::Coin), coins + 1);
    EXPECT_EQ(record(paid), (Record{0, 100, 3340}));
    EXPECT_TRUE(ask(collect).isRefused());
    desk.later(5 * 3600);
    EXPECT_EQ(record(ask(action("update_state").set("building_id", 1))), (Record{10, -1, 0}));
    EXPECT_EQ(ask(collect).asset(vqGameResourceData::Coin), coins + 11);

    EXPECT_TRUE(ask(action("get_reward").set("reward_index", 2)).isRefused());
    EXPECT_EQ(record(ask(action("open_bulding").set("map_layer_id", "Pocha"))), (Record{0, 480, 7200}));
    desk.later(4800);
    ask(action("open_bulding").set("map_layer_id", "Pocha"));
    EXPECT_FALSE(ask(action("open_bulding").set("map_layer_id", "Office")).isRefused());
    EXPECT_EQ(desk.login()[Command::BuildingRewards]["state"].items()[1]["current_reward_count"].number(), 10);
}

TEST(ServerBuildings, all_pay_at_once_what_is_ready_whatever_the_game_claims) {
    ServerDesk desk;
    const int coins = desk.login().asset(vqGameResourceData::Coin);
    desk.ask(Request::BuildingRewards, action("open_bulding").set("map_layer_id", "Pocha"));
    desk.later(60 * 60);
    const char* claim = R"({"action":"get_reward_all","reward_index_list":[7,7,99]})";
    const ServerAnswer paid = desk.ask(Request::BuildingRewards, claim);
    EXPECT_EQ(paid.asset(vqGameResourceData::Coin), coins + 10 + 7);
    EXPECT_EQ(paid[Command::BuildingRewards]["update_state"].items().size(), 2u);
    const auto tellsTheSum = [](const canvas::Json& entry) {
        const canvas::Json& params = entry["params"];
        return params.has("received_reward") && !params.has("update_state") &&
               params["received_reward"].numbers().at(vqGameResourceData::Coin) == 17;
    };
    EXPECT_EQ(std::ranges::count_if(paid.entries.items(), tellsTheSum), 1);
    EXPECT_EQ(desk.ask(Request::BuildingRewards, claim).asset(vqGameResourceData::Coin), coins + 17);
    const canvas::Json counted = desk.login()[Command::DailyQuests]["achievement_statics_data"];
    EXPECT_EQ(counted.numbers().at(QUEST_COUNT_BUILDING_COINS), 17) << "also when the game never hears the answer";
}
