#include "events/label_event_progress.h"
#include "events/tickets/layer_season_ticket_info.h"
#include "events/tickets/window_season_ticket.h"
#include "gamedata/shop.h"
#include "net/server_news.h"
#include "progress/season_ticket_manager.h"
#include "support/played_server.h"
#include "support/server_desk.h"
#include "ui/game_ui_main.h"
#include "ui/screen_fixture.h"

namespace {
using namespace canvas;
using net::Command;
using net::Request;

void own(std::initializer_list<int> rows, int seconds = 30 * 86400) {
    Json list = Json::array();
    for (const int row : rows)
        list.push(Json().set("table_index", "1").set("shop_index", row).set("remain_time", seconds));
    vqSeasonTicketManager::the().initList(list);
    ++g_news.seasonTicketChanges;
}

TEST(SeasonTickets, AllButTwoKindsBringBenefits) {
    Screen screen;
    const vqSeasonTicketManager& tickets = vqSeasonTicketManager::the();
    own({903, 904});
    EXPECT_FALSE(tickets.isExistAdFree() || tickets.isExistCollectAll());
    own({903, 905});
    EXPECT_TRUE(tickets.isExistAdFree() && tickets.isExistCollectAll());
    own({});
    EXPECT_FALSE(tickets.isExistAdFree() || tickets.isExistSeasonTicket());
    for (const vqGameDataShop& offer : vqGameDataShopManager::the())
        EXPECT_TRUE(offer.type != "i" || vqSeasonTicket::bringsBenefits(offer.index))
            << "the game gives ticket " << offer.index << " of shop_ad.csv no benefits: take another index";
}

TEST(SeasonTickets, RunDownAndAreAskedForEveryFiveSecondsOnceOver) {
    Screen screen;
    vqSeasonTicketManager& tickets = vqSeasonTicketManager::the();
    const auto pass = [&](int seconds) {
        for (int step = 0; step < seconds * 60; ++step)
            tickets.update(stepSeconds);
    };
    own({901});
    pass(10);
    EXPECT_NEAR(tickets.getSeasonTicketList()[0].getRemainTime(), 30 * 86400 - 10, 0.5);
    own({901}, 1);
    IS_SINGLE_MODE = false;
    pass(7);
    IS_SINGLE_MODE = true;
    EXPECT_EQ(screen.sent, Lines(2, R"(20 {"action":"check_season_ticket"})"));
}

TEST(SeasonTickets, StandOnTheMainScreenAndTellWhatTheyGive) {
    Screen screen;
    auto* main = screen.layer->add(build<vqGameUiMain>());
    main->initGameUiMain();
    const auto panels = [&] { return screen.all<vqLayerSeasonTicketInfo>([](auto&) { return true; }); };
    own({901, 902, 999}, 7300);
    screen.seconds(0.52f);
    std::vector<float> places;
    for (const Node* panel : panels())
        places.push_back(panel->position().x);
    EXPECT_EQ(places, (std::vector<float>{295, 427, 559}));

    own({901, 902, 999}, 90);
    screen.seconds(0.52f);
    EXPECT_TRUE(screen.pilot.showing("1m 30s"));
    const Weak<Node> first = panels().at(0);
    screen.seconds(1);
    EXPECT_TRUE(first) << "made anew only once";

    const Vec2 onFirst = first->toWorld({60, 30});
    screen.tutorial.setTutorialMode(true);
    screen.pilot.tap(onFirst);
    screen.tutorial.setTutorialMode(false);
    main->hideGameUi();
    screen.pilot.tap(onFirst);
    EXPECT_FALSE(screen.one<vqWindowDescSeasonTicket>());
    main->showGameUi();
    EXPECT_TRUE(main->covers({onFirst.x, onFirst.y, 1, 1})) << "nobody in the town speaks behind it";
    screen.pilot.tap(onFirst);
    EXPECT_TRUE(screen.one<vqWindowDescSeasonTicket>());
    own({});
    screen.seconds(0.52f);
    EXPECT_TRUE(panels().empty());
    EXPECT_EQ(screen.errors, Lines{});
}

TEST(SeasonTickets, TheGiftIsTakenByEveryWayOutAndClosesOnTheAnswer) {
    PlayedServer server;
    constexpr int ok = 100, backKey = 0;
    for (const int way : {ok, framework::closeNumber, backKey}) {
        const Weak<vqWindowSeasonTicketPromotion> offer = openWindow<vqWindowSeasonTicketPromotion>(server.scene());
        way == backKey ? server.game.clickBackButton(nullptr) : void(server.pilot.press(way));
        server.pilot.steps(2);
        ASSERT_TRUE(offer && !server.posts.empty()) << way;
        EXPECT_EQ(server.posts.back().parameters()["game_event"].text(), "64");
        server.reply("[]");
        server.pilot.steps(2);
        EXPECT_TRUE(!offer && server.pilot.showing("The season ticket is yours")) << way;
        server.scene()->clear();
        server.posts.clear();
    }
}

TEST(ServerTickets, TheFirstIsAGiftAndBoughtOnesFollowIt) {
    ServerDesk desk;
    constexpr int day = 86400;
    const auto check = [&] { return desk.ask(Request::ServerCheck, net::action("check_season_ticket")); };
    const auto left = [](const ServerAnswer& answer) {
        std::vector<int64_t> seconds;
        for (const Json& ticket : answer[Command::SeasonTickets]["data_list"].items())
            seconds.push_back(ticket["remain_time"].number());
        return seconds;
    };
    for (int twice = 0; twice < 2; ++twice)
        desk.ask(Request::GameEventReward, net::action("update").set("game_event", "64"));
    EXPECT_EQ(left(check()), (std::vector<int64_t>{30 * day}));
    const auto buy = [&](int row) { desk.ask(Request::Shop, net::action("purchase").set("shop_index", row)); };
    buy(902);
    EXPECT_EQ(left(desk.login()), (std::vector<int64_t>{37 * day}));
    EXPECT_FALSE(check()[Command::SeasonTickets]["is_exist_deleted_ticket_in_list"].flag());
    desk.later(37 * day);
    EXPECT_TRUE(check()[Command::SeasonTickets]["is_exist_deleted_ticket_in_list"].flag());
    buy(902);
    buy(901);
    const Json both = check()[Command::SeasonTickets]["data_list"];
    ASSERT_EQ(both.items().size(), 1u);
    EXPECT_EQ(both.items()[0]["shop_index"].number(), 901) << "the larger one shows them all";
    EXPECT_EQ(both.items()[0]["remain_time"].number(), 37 * day);
}

TEST(EventGauge, IsNotHeldBackAtItsEnd) {
    Screen screen;
    auto* gauge = screen.layer->add(build<vqLabelEventProgress>(Vec2{119, 35}, 0, 0));
    EXPECT_TRUE(screen.pilot.showing("0/0"));
    EXPECT_FALSE(screen.one<NineSlice>());
    gauge->setProgress(12, 10);
    EXPECT_TRUE(screen.pilot.showing("12/10"));
    EXPECT_EQ(screen.one<NineSlice>()->size().x, 126);
}
}
