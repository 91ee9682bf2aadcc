#include "gamedata/stories.h"
#include "progress/quest_counters.h"
#include "server/database.h"
#include "server/feature.h"
#include "support/own_process.h"
#include "support/server_desk.h"

using canvas::Json;
using net::action;
using net::Command;
using net::Request;
using Assets = vqGameResourceData;

namespace {
struct Answers : testing::Test, ServerDesk {
    std::pair<int, int> hearts() { // and the seconds until the next
        const ServerAnswer answer = ask(Request::ServerCheck, action("check_hearts"));
        return {answer.asset(Assets::Heart), answer[Command::Hearts]["next_check_time"].number()};
    }
    ServerAnswer startStage() {
        return ask(Request::StageLog,
                   R"({"action":"start_stage","stage_index":1001,"use_heart":true,"event_index":-1})");
    }
    std::vector<server::Database::Row> select(const char* statement) {
        return server::Database(database).run(statement);
    }
};

std::string listIn(const ServerAnswer& answer, Command command) { return answer[command]["data_list"].dump(); }
const Json& accountIn(const ServerAnswer& login) { return login.entries.items()[1]["params"]; }

TEST_F(Answers, aNewPlayerHasWhatANewGameHas) {
    const ServerAnswer info = ask(Request::ServerInfo);
    EXPECT_EQ(info[Command::ServerTime].dump(),
              R"({"server_cmd":2001,"time_stamp":"1700000000000","time_str":"2023-11-14-317-22-13-20"})");
    EXPECT_GT(info[Command::UserInfo]["LAST_STAGE_INDEX"].number(), 1001);
    EXPECT_EQ(ask(Request::UserId, R"({"login_type":1,"login_id":"a guest"})")[Command::UserInfo]["user_id"].text(),
              "2");

    const ServerAnswer start = login();
    EXPECT_EQ(start.entries.items()[0]["params"]["server_cmd"].number(), 2019);
    EXPECT_EQ(accountIn(start)["nickname"].text(), "Player1");
    EXPECT_EQ(accountIn(start)["current_stage"].number(), 1001);
    EXPECT_TRUE(start.asset(Assets::Heart) == 5 && start.asset(Assets::Coin) == 1000 &&
                start.asset(Assets::MultiCell) == 0);
    EXPECT_EQ(listIn(start, Command::Chapters), R"([{"chapterIndex":1001,"isClear":0,"isOpened":1}])");
    EXPECT_EQ(start[Command::Stories]["data_list"].items()[0]["storyIndex"].number(),
              vqGameDataChapterManager::the().getCommonGameDataByIndex(1001)->firstStoryIndex);
    EXPECT_EQ(start[Command::AdCounters]["data"].members().size(), 15u);
}

TEST_F(Answers, heartsGrowByTheServersClock) {
    later(1000);
    EXPECT_EQ(hearts(), std::pair(5, 1800));
    startStage();
    EXPECT_EQ(hearts(), std::pair(4, 1800));
    now += 1'799'500;
    EXPECT_EQ(hearts(), std::pair(4, 1));
    now += 500;
    EXPECT_EQ(hearts(), std::pair(5, 1800));
    for (int i = 0; i < 4; ++i)
        startStage();
    later(95 * 60);
    EXPECT_EQ(hearts(), std::pair(4, 1500));
    startStage();
    EXPECT_EQ(hearts(), std::pair(3, 1500)) << "the wait goes on";
    later(-86400);
    EXPECT_EQ(hearts(), std::pair(3, 1800));
    later(7 * 86400);
    EXPECT_EQ(hearts(), std::pair(5, 1800));
    ask(Request::AssetChange, R"({"action":"buy_hearts","asset":[3],"is_use":false})");
    later(86400);
    EXPECT_EQ(hearts().first, 8);
    for (int i = 0; i < 8; ++i)
        EXPECT_FALSE(startStage().isRefused());
    EXPECT_TRUE(startStage().isRefused()) << "nobody plays without a heart";
    EXPECT_EQ(hearts().first, 0);
}

TEST_F(Answers, whatIsReportedComesBackWithTheLoginOnly) {
    startStage();
    startStage();
    EXPECT_EQ(listIn(login(), Command::Stages), R"([{"isClear":0,"retryCount":2,"stage":1001,"star":0}])");
    const ServerAnswer clear = ask(Request::StageLog, R"({"action":"clear_stage","stage_index":1001,"star":1,
        "next_stage_index":1002,"add_heart":true,"reward":[0,1,50],"bonus":[0,0,7]})");
    EXPECT_TRUE(clear.asset(Assets::Heart) == 4 && clear.asset(Assets::Star) == 1 && clear.asset(Assets::Coin) == 1057);
    const std::pair<Request, const char*> reports[] = {
        {Request::StoryProgress, R"({"action":"clear_info_story","current_chapter":1002,"chapter_list":[],"story_list":[
            {"storyIndex":-1,"isClear":0,"isOpened":0},{"storyIndex":10002,"isClear":1,"isOpened":1}]})"},
        {Request::TutorialProgress, R"({"action":"complete_tutorial","list":[1003]})"},
        {Request::DecoLevels, R"({"action":"deco_level","deco_list":[{"index":10,"level":2}]})"},
        {Request::NpcsAndSkins, R"({"action":"npc_open","npc_list":[{"npcIndex":7,"isOpened":1}]})"},
        {Request::UserSetting, R"({"puzzle_character":2})"},
        {Request::GameEventReward, R"({"action":"update","game_event":"1"})"},
        {Request::GameEventReward, R"({"action":"update","game_event":"4294967296"})"},
        {Request::RewardsByType, R"({"type":"achievement","achievement_index":1})"},
    };
    for (const auto& [request, parameters] : reports)
        EXPECT_EQ(ask(request, parameters).entries.dump(), "[]") << parameters;
    EXPECT_EQ(ask(Request::UserSetting, R"({"portrait":7})")[Command::UserInfo].dump(),
              R"({"portrait":7,"server_cmd":2002})");
    EXPECT_FALSE(ask(Request::UserSetting, R"({"push_token":"'); DROP TABLE players; --"})").isRefused());

    restart();
    const ServerAnswer again = login();
    const Json& account = accountIn(again);
    EXPECT_TRUE(account["current_stage"].number() == 1002 && account["current_chapter"].number() == 1002 &&
                account["puzzle_character"].number() == 2 && account["portrait"].number() == 7)
        << account.dump();
    EXPECT_EQ(account["game_event_for_reward"].text(), "4294967297");
    EXPECT_EQ(listIn(again, Command::Stages), R"([{"isClear":1,"retryCount":0,"stage":1001,"star":1}])");
    EXPECT_EQ(again[Command::Stories]["data_list"].items().size(), 2u);
    EXPECT_EQ(listIn(again, Command::Tutorials), R"([{"isCompleted":1,"tutorialIndex":1003}])");
    EXPECT_EQ(listIn(again, Command::Decos), R"([{"data_index":10,"deco_level":2}])");
    EXPECT_EQ(listIn(again, Command::Npcs), R"([{"isOpened":1,"npcIndex":7}])");
}

TEST_F(Answers, aReportThatComesLateTakesNothingBack) { // from a device on which the player was before
    const auto report = [this](int stage, int chapter, int flag) {
        const auto listOfOne = [](Json one) { return Json::array().push(std::move(one)); };
        ask(Request::StageLog, action("clear_stage")
                                   .set("stage_index", stage)
                                   .set("next_stage_index", stage + 1)
                                   .set("star", 1)
                                   .set("add_heart", false)
                                   .set("reward", Json::array())
                                   .set("bonus", Json::array()));
        ask(Request::StoryProgress,
            action("clear_info_story")
                .set("current_chapter", chapter)
                .set("chapter_list", Json::array())
                .set("story_list", listOfOne(Json().set("storyIndex", 10002).set("isOpened", 1).set("isClear", flag))));
        ask(Request::NpcsAndSkins,
            action("npc_open").set("npc_list", listOfOne(Json().set("npcIndex", 7).set("isOpened", flag))));
        ask(Request::DecoLevels,
            action("deco_level").set("deco_list", listOfOne(Json().set("index", 10).set("level", flag))));
        ask(Request::Quests, action("update_achievement_data")
                                 .set("achievement_list",
                                      listOfOne(Json().set("achievement_index", 1).set("is_received_reward", flag))));
        Json counters = Json::array();
        for (int kind = 0; kind < vqDailyQuestStaticsData::size; ++kind)
            counters.push(flag);
        ask(Request::Quests, action("update_statics").set("statics", counters).set("statics_achievement", counters));
    };
    const auto told = [this] {
        const ServerAnswer again = login();
        return accountIn(again)["current_stage"].dump() + accountIn(again)["current_chapter"].dump() +
               again[Command::Stories].dump() + again[Command::Npcs].dump() + again[Command::Decos].dump() +
               again[Command::Achievements].dump() + again[Command::DailyQuests]["achievement_statics_data"].dump();
    };
    report(1050, 1004, 1);
    const std::string before = told();
    report(1010, 1002, 0);
    EXPECT_EQ(told(), before);
}

TEST_F(Answers, onlyTheDefaultOutfitOrABoughtOneIsWornAndStaysSo) {
    const auto wears = [&](int character, const char* skin) {
        const Json request = net::action("set_skin").set("character_index", character).set("skin", skin);
        return !ask(Request::NpcsAndSkins, request).isRefused();
    };
    EXPECT_TRUE(wears(0, "Skin_1"));
    EXPECT_FALSE(wears(0, "Skin_2"));
    EXPECT_FALSE(wears(999, "Skin_1"));
    ask(Request::Shop, R"({"action":"purchase_shop_item","shop_item":2002})");
    EXPECT_TRUE(wears(0, "Skin_2"));
    EXPECT_FALSE(wears(7, "Skin_2")) << "somebody else's of the same name";
    restart();
    EXPECT_EQ(login()[Command::Skins]["skin_list"].dump(), R"([{"character_index":0,"skin":"Skin_2"}])");
}

TEST_F(Answers, aClaimIsServedOnce) {
    const auto spend = [&](const std::string& claim) {
        Json request = json(R"({"action":"use_item","asset":[0,0,100],"is_use":true})");
        return ask(Request::AssetChange, claim.empty() ? request : request.set("claim", claim)).asset(Assets::Coin);
    };
    EXPECT_EQ(spend("a"), 900);
    EXPECT_EQ(spend("b"), 800);
    restart();
    EXPECT_EQ(spend("a"), 800) << "with today's amounts";
    EXPECT_EQ(spend(""), 700);
    EXPECT_EQ(spend(""), 600);
    login("another");
    EXPECT_EQ(spend("a"), 900);
    for (int i = 0; i < 1001; ++i)
        ask(Request::AssetChange,
            json(R"({"action":"","asset":[0,0,1],"is_use":false})").set("claim", std::to_string(i)));
    ask(Request::ConnectionLog, Json().set("claim", "changes nothing"));
    EXPECT_EQ(select("SELECT count(*) FROM claims GROUP BY player"),
              (std::vector<server::Database::Row>{{"2"}, {"1000"}}));
}

TEST_F(Answers, theSecondAnswerHasAllOfTheFirst) {
    const struct {
        Request request;
        const char* parameters;
        Command news;
    } rows[] = {
        {Request::Nickname, R"({"nickname":"Otto","claim":"a"})", Command::UserInfo},
        {Request::BuildingRewards, R"({"action":"open_bulding","map_layer_id":"Pocha","claim":"b"})",
         Command::BuildingRewards},
        {Request::GameEventReward, R"({"action":"update","game_event":"64","claim":"c"})", Command::SeasonTickets},
        {Request::GameEvents, R"({"action":"activate","event_index":11,"claim":"d"})", Command::GameEvents}};
    for (const auto& [request, parameters, news] : rows) {
        const ServerAnswer first = ask(request, parameters);
        EXPECT_FALSE(first[news].members().empty()) << parameters;
        EXPECT_EQ(ask(request, parameters)[news].dump(), first[news].dump());
    }
}

TEST_F(Answers, buffsOfOneTypeAddUpAndEnd) {
    const ServerAnswer paid = ask(Request::Rewards, R"({"action":"get_reward","reward_list":[4,3,4]})");
    EXPECT_EQ(listIn(paid, Command::Buffs), R"([{"remain_time":7200,"reward_index":4,"table_index":"1"}])");
    EXPECT_EQ(paid.asset(Assets::PreItem1), 3 + 1); // a new player has three
    later(7199);
    restart();
    EXPECT_EQ(login()[Command::Buffs]["data_list"].items()[0]["remain_time"].number(), 1);
    later(1);
    EXPECT_EQ(listIn(ask(Request::ServerCheck, action("check_buff")), Command::Buffs), "[]");
}

TEST_F(Answers, adCountsBeginAnewAtThreeInTheAfternoon) {
    ask(Request::AdCounters, R"({"action":"see_ad","ad_index":20003,"add_count":1})");
    ask(Request::AdCounters, action("add_promotion_see_cnt"));
    const auto counts = [](const ServerAnswer& answer) {
        const Json& data = answer[Command::AdCounters]["data"];
        return Json().push(data["604"]).push(data["all_watch_count"]).push(data["promotion_see_cnt"]).dump();
    };
    EXPECT_EQ(counts(ask(Request::AdCounters, R"({"action":"see_ad","ad_index":604,"add_count":2})")), "[2,3,1]");
    now = 1'700'060'400'000 - 1;
    EXPECT_EQ(ask(Request::ConnectionLog).entries.dump(), "[]");
    ++now;
    EXPECT_EQ(counts(ask(Request::ConnectionLog)), "[0,3,1]");
    EXPECT_EQ(ask(Request::ConnectionLog).entries.dump(), "[]");
}

TEST_F(Answers, whatIsUnsoundIsRefusedAndChangesNothing) {
    const auto before = select("SELECT * FROM players");
    const std::pair<Request, const char*> unsound[] = {
        {Request(2), "{}"},
        {Request::StageLog, R"({"action":"win"})"},
        {Request::StageLog, R"({"action":"start_stage","use_heart":true})"},
        {Request::AssetChange, "[]"},
        {Request::AssetChange, R"({"asset":[0,0,-1],"is_use":true})"},
        {Request::AssetChange, R"({"asset":[1,0,2147483000],"is_use":false})"},
        {Request::AssetChange, R"({"asset":[0,0,1e30],"is_use":false})"},
        {Request::AssetChange, R"({"asset":[1,1,1,1,1,1,1,1,1,1,1,1,1,1,1],"is_use":false})"},
        {Request::Rewards, R"({"action":"get_reward","reward_list":[1,4,987654]})"},
        {Request::GameEventReward, R"({"action":"update","game_event":"99999999999999999999"})"},
        {Request::UserSetting, R"({"current_stage":2000})"},
        {Request::Access, R"({"login_type":0,"login_id":""})"},
        {Request::UserId, R"({"login_type":5,"login_id":"x"})"},
    };
    for (const auto& [request, parameters] : unsound) {
        const ServerAnswer answer = ask(request, parameters);
        EXPECT_TRUE(answer.isRefused() && answer.entries.items().size() == 1) << parameters;
    }
    for (const std::string& text : {std::string("{"), std::string(100'000, '[')})
        EXPECT_EQ(desk->takeRequest({net::packRequest(text), session}).status, server::Reply::BadRequest);
    EXPECT_EQ(select("SELECT * FROM players"), before);
}

TEST_F(Answers, aWriteThatFailsIsNoSuccess) {
    server::Database other(database);
    other.run("BEGIN IMMEDIATE");
    const std::string text = R"({"m":{"c":16},"p":{"asset":[0,0,5],"is_use":true}})";
    EXPECT_EQ(desk->takeRequest({net::packRequest(text), session}).status, server::Reply::CannotWrite);
    server::Transaction(other).commit(); // the next one ends what is still open
    EXPECT_EQ(login().asset(Assets::Coin), 1000);
}

const server::Feature deadly({{Request::Shop, "die", [](server::Call&) { _exit(1); }}});

TEST_F(Answers, aRequestAtWhichTheServerDiesIsNotTriedForEver) {
    const auto send = [this](const char* id) {
        const Json parameters = action("die").set(net::requestId, id);
        const std::string text = Json().set("m", Json().set("c", int(Request::Shop))).set("p", parameters).dump();
        return desk->takeRequest({net::packRequest(text), session}).status;
    };
    const auto dies = [&](const char* id) {
        desk.reset();
        const bool died = !inOwnProcess([&] { return restart(), send(id), true; }).isWell;
        restart();
        return died;
    };
    EXPECT_TRUE(dies("a") && dies("b") && dies("a"));
    EXPECT_EQ(send("a"), server::Reply::Failed);
    EXPECT_FALSE(ask(Request::GiftCount, Json().set(net::requestId, "c")).isRefused());
    restart();
    EXPECT_EQ(send("a"), server::Reply::Failed);
    EXPECT_TRUE(dies("b")) << "the first time may have been a kill";
}

TEST_F(Answers, onlyTheNewestSessionCountsAndNoSecretIsKept) {
    const std::string older = session;
    login();
    const std::string newer = session;
    for (const std::string& wrong : {older, std::string()}) {
        session = wrong;
        EXPECT_EQ(ask(Request::GiftCount).error(), net::MustRestart);
    }
    session = newer;
    restart();
    EXPECT_EQ(ask(Request::GiftCount).error(), 0);

    EXPECT_EQ(desk->takeLogRecord({R"(tag=_Release&log={"code":"a&b+c%41","uuid":"a guest"})"}).body, "ok");
    EXPECT_EQ(desk->takeLogRecord({"tag=_Release&log={"}).status, server::Reply::BadRequest);
    EXPECT_EQ(select("SELECT record FROM log").at(0).at(0), R"({"code":"a&b+c%41"})");
    desk->close();
    const std::string file = canvas::files::readWhole(database).value();
    EXPECT_TRUE(file.find("Player1") != file.npos && file.find("a guest") == file.npos &&
                file.find(newer) == file.npos);
}
}
