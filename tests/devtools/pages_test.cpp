// The developers' pages, in the running game.
#include "devtools/game_log.h"
#include "devtools/pages/state_test_page.h"
#include "devtools/pages/test_page_config.h"
#include "engine/lib.h"
#include "gamedata/config.h"
#include "gamedata/sheet.h"
#include "gamedata/shop.h"
#include "gamedata/stories.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "story/cinema_mode.h"
#include "support/running_game.h"
#include "support/server_desk.h"

using net::action, net::Command, net::Request;

namespace {
constexpr canvas::Vec2 testButton{950, 560};

struct DeveloperRun : GameRun {
    DeveloperRun(const Device& device, bool offline, bool developer = true)
        : GameRun(device, [] {}, {.offline = offline, .developer = developer}) {
        goToTown();
        vqSave::the().setShowDebugFlag(vqSave::the().getShowDebugFlag() | vqSave::RunsNoScripts);
        vqGame::the().getCurrentGameMap()->removeMapUnit();
        pilot.tap(testButton);
        pilot.steps(2);
    }
    ~DeveloperRun() {
        g_gameTimeScale = 1;
        g_ignoreLastStage = false;
        engine::settings::set("developer", "0");
        engine::settings::set("sheet_server", "");
    }
    void tap(std::string_view words) {
        ASSERT_TRUE(waitFor(words)) << words;
        pilot.steps(20); // a box takes taps once it stands
        canvas::Node* label = pilot.showing(words);
        pilot.tap(label->toWorld(label->size() * 0.5f));
    }
    bool waitFor(std::string_view words) {
        constexpr int mostMs = 60'000; // downloads take real time
        return pilot.until([&] { return pilot.showing(words) || (vqSleepMs(1), false); }, mostMs);
    }
    bool reachesTown() {
        return pilot.until([] { return state() == "st_game" && vqGame::the().getCurrentGameMap(); });
    }
};

bool has(const Device& device, const std::string& file) { return std::filesystem::exists(device.folder + file); }

struct DeveloperPages : testing::Test {
    Device device;
};
}

TEST_F(DeveloperPages, haveNoWayInForAPlayer) {
    DeveloperRun run(device, true, false);
    EXPECT_EQ(run.state(), "st_game");
}

TEST_F(DeveloperPages, flipSwitchesAndChooseAStage) {
    DeveloperRun run(device, true);
    ASSERT_EQ(run.state(), "st_test_page");
    const int64_t before = vqSave::the().getShowDebugFlag();
    for (const int64_t word : {before | vqSave::ShowsInfo, before}) {
        run.pilot.press(vqTestPageConfig::firstSwitch);
        int32_t kept = 0;
        canvas::files::readWhole(device.folder + "dc.vq")->copy(reinterpret_cast<char*>(&kept), sizeof kept);
        EXPECT_EQ(kept, word);
    }
    for (const auto& [speed, seconds] :
         {std::pair{"Speedx2", 30.f}, {"Speedx5", 12.f}, {"Speedx1", 60.f}, {"Speedx10", 6.f}}) {
        run.tap(speed);
        EXPECT_FLOAT_EQ(vqGameDataConfig::the().getGameHourPerRealSec(12), seconds) << speed;
    }
    run.tap("reset nickname");
    EXPECT_TRUE(run.pilot.showing("there is no server"));
    run.tap("OK");

    run.tap("STAGE500");
    run.tap("1037");
    run.tap("BACK");
    ASSERT_TRUE(run.reachesTown());
    EXPECT_EQ(player().currentStage, 1037);
    EXPECT_TRUE(g_ignoreLastStage);
    const auto log = vqGameLog::the().getLogList(-1);
    for (const char* mark : {"*vqGame::init ee", "vqMapData::getTmxMapRoot 2", "createMap", "*vqStateGame::init() 2"})
        EXPECT_TRUE(std::ranges::any_of(log, [=](const std::string& line) { return line.starts_with(mark); })) << mark;
}

TEST_F(DeveloperPages, playASampleWithoutTheStoriesAndAStoryWithThoseBeforeIt) {
    for (const auto& [page, scene, clears] : {std::tuple{"S:TEST", "talk_test2", false}, {"S:1", "10003", true}}) {
        DeveloperRun run(device, true);
        run.tap(page);
        run.tap(scene);
        EXPECT_TRUE(run.pilot.until(isCinemaSceneMode)) << scene;
        EXPECT_EQ(player().isClearedStory(10002), clears) << scene;
    }
}

TEST_F(DeveloperPages, comeBackFromAnEmptySceneToTheSameView) {
    DeveloperRun run(device, true);
    const auto middle = [] { return vqGame::the().getCurrentGameMap()->toLocal(canvas::app::window() * 0.5f); };
    run.tap("BACK");
    ASSERT_TRUE(run.reachesTown());
    const canvas::Vec2 before = middle();
    g_storyRequests.cinema = {.isPending = true, .sceneName = "scene_"};
    run.pilot.steps(120);
    EXPECT_FALSE(isCinemaSceneMode());
    EXPECT_NEAR(middle().x, before.x, 1);
    EXPECT_NEAR(middle().y, before.y, 1);
}

TEST_F(DeveloperPages, fetchAndDropSheetsAndDeleteTheAccount) {
    const std::string sheet = gamedata::sheetFile("stage");
    std::string user;
    {
        DeveloperRun run(device, false);
        user = player().userId;
        run.tap("Get DB");
        EXPECT_TRUE(run.waitFor("success DB download"));
        EXPECT_TRUE(has(device, sheet));
    }
    {
        DeveloperRun run(device, false); // on the fetched sheets
        engine::settings::set("sheet_server", engine::settings::text("game_server") + "/nowhere");
        run.tap("Get DB");
        EXPECT_TRUE(run.waitFor("download db fail"));
        EXPECT_FALSE(has(device, sheet));
        run.tap("OK");
        run.tap("init user");
        run.tap("No");
        run.pilot.steps(30);
        EXPECT_TRUE(has(device, "gpn.vq"));
        run.tap("init user");
        run.tap("Yes");
        run.tap("OK");
        EXPECT_TRUE(run.pilot.until([&] { return run.pilot.ended(); }));
    }
    EXPECT_FALSE(has(device, "gld.vq") || has(device, "gpn.vq"));
    DeveloperRun run(device, false);
    EXPECT_NE(player().userId, user);
}

TEST_F(DeveloperPages, areAnsweredOnlyByAServerForDevelopersAndOnlyForWhoAsks) {
    ServerDesk desk;
    const auto rename = [&](const char* name) {
        return desk.ask(Request::Nickname, canvas::Json().set("nickname", name))[Command::UserInfo].has("nickname");
    };
    ASSERT_TRUE(rename("First"));
    EXPECT_TRUE(desk.ask(Request::TestReset, action("reset_nickname_cnt")).isRefused());
    EXPECT_TRUE(desk.ask(Request::TestDeleteAll).isRefused());
    EXPECT_FALSE(rename("Second"));

    engine::settings::set("developer", "1");
    desk.ask(Request::TestReset, action("reset_nickname_cnt"));
    EXPECT_TRUE(rename("Second"));
    desk.ask(Request::AdCounters, action("add_promotion_see_cnt"));
    const ServerAnswer counts = desk.ask(Request::TestReset, action("reset_promotion"));
    EXPECT_EQ(counts[Command::AdCounters]["data"]["promotion_see_cnt"].dump(), "0");
    desk.ask(Request::Quests, R"({"action":"reset","quest_index_list":[1011,2011,3011,4011,-1,6011]})");
    const ServerAnswer day = desk.ask(
        Request::TestReset, R"({"action":"reset_daily_quest","quest_index_list":[1016,2011,3011,4011,-1,6011]})");
    EXPECT_EQ(day[Command::DailyQuests]["daily_quest_progress_list"].items().front()["daily_quest_index"].number(),
              1016);
    const canvas::Json card =
        action("receive")
            .set("daily_reward_index", 1)
            .set("received_reward_order", 0)
            .set("reward_index", vqGameDataDailyRewardManager::the().getGameDataDailyReward(1, 0).rewardIndex);
    EXPECT_FALSE(desk.ask(Request::DailyReward, card).isRefused());
    desk.ask(Request::TestReset, action("reset_daily_reward"));
    EXPECT_FALSE(desk.ask(Request::DailyReward, card).isRefused()) << "the day is free again, and so is its card";

    desk.login("another");
    EXPECT_EQ(desk.ask(Request::TestDeleteAll).error(), 0);
    EXPECT_EQ(desk.ask(Request::ServerCheck, action("check_hearts")).error(), net::MustRestart);
    EXPECT_EQ(desk.login()[Command::UserInfo]["nickname"].text(), "Second");
    engine::settings::set("developer", "0");
}
