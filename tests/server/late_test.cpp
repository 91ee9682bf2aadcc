// What changes something may wait for days before it reaches the server: the line was cut, or the lid closed. It does
// then what it would have done in time.
#include "support/server_desk.h"

using canvas::Json;
using net::action, net::Request;

TEST(ServerLate, AWinWithoutALineGivesItsHeartBackOnce) {
    ServerDesk desk;
    const int before = desk.login().asset(vqGameResourceData::Heart);
    desk.later(36'000);
    desk.login();
    for (const char* parameters :
         {R"({"action": "start_stage", "stage_index": 1001, "use_heart": true, "event_index": -1})",
          R"({"action": "clear_stage", "stage_index": 1001, "next_stage_index": 1002, "add_heart": true, "star": 1,
              "reward": [], "bonus": []})"})
        desk.ask(Request::StageLog, desk.json(parameters).set(net::waitOfRequest, 36'000'000));
    EXPECT_EQ(desk.login().asset(vqGameResourceData::Heart), before);
}

TEST(ServerLate, WhatComesLateLeavesTheBooksAsIfItHadComeInTime) {
    constexpr int hour = 3600, day = 24 * hour;
    const struct {
        const char* what;
        int late;
        Request request;
        const char* parameters;
    } cases[] = {
        {"a heart is back after a night", 10 * hour, Request::StageLog,
         R"({"action": "start_stage", "stage_index": 1001, "use_heart": true, "event_index": -1})"},
        {"today's videos are still to be seen", day, Request::AdCounters,
         R"({"action": "see_ad", "ad_index": 603, "add_count": 1})"},
        {"today's fortune is still to be drawn", day, Request::DailyReward,
         R"({"action": "receive", "daily_reward_index": 1, "received_reward_order": 0, "reward_index": 6001})"},
        {"a win before the event's end counts", 3 * day, Request::GameEvents,
         R"({"action": "add_progress", "event_index": 11, "add_progress": 3})"},
        {"a present that was taken is not over", 40 * day, Request::ReceiveGifts, R"({"received_key_list": ["1"]})"},
    };
    for (const auto& [what, late, request, parameters] : cases) {
        std::string books[2];
        for (const bool isLate : {false, true}) {
            ServerDesk desk;
            desk.ask(Request::GameEvents, action("activate").set("event_index", 11));
            desk.ask(Request::Quests, R"({"action": "reset", "quest_index_list": [1011,2011,3011,4011,5011,6011]})");
            const Json made = desk.json(parameters).set(net::timeOfRequest, desk.now);
            const auto arrive = [&] {
                const int64_t waited = desk.now - made[net::timeOfRequest].number();
                EXPECT_FALSE(desk.ask(request, Json(made).set(net::waitOfRequest, waited)).isRefused()) << what;
            };
            if (!isLate)
                arrive();
            desk.later(late);
            desk.login();
            if (isLate)
                arrive();
            desk.login();
            books[isLate] = server::Books(desk.database).player(1).dump();
        }
        EXPECT_EQ(books[true], books[false]) << what;
    }
}
