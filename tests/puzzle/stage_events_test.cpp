// What leaving a cleared stage tells the game events, and that the player gets on whatever they answer.
#include "canvas/files.h"
#include "gamedata/quests.h"
#include "progress/game_progress.h"
#include "puzzle/flow/stage_events.h"
#include "support/played_server.h"
#include <gtest/gtest.h>

using canvas::Json;

TEST(StageEvents, leadOnWhateverTheAnswerIs) {
    struct Case {
        const char* params; // of the answer's one command
        int command;
        bool isShown;
    };
    for (const Case& c : {Case{R"("type":"game_event","data_index":2,"reward_index_list":[6001])", 2016, true},
                          {R"("type":"game_event","data_index":1,"reward_index_list":[6001])", 2016, false},
                          {R"("error_code":10007)", 2000, false}}) {
        PlayedServer server;
        server.game.resetGameData();
        canvas::files::replaceSafely("kq - game_event.csv",
                                     "index,type,spawn_by_server,spawn_condition1\nBEGIN\n1,other,0,7\n"
                                     "2,lucky_eye,0,8\n3,lucky_eye,0,9\nEND\n");
        vqGameDataEventManager::the().init();
        player().gameEventDataList = {{.eventIndex = 1}, {.eventIndex = 2}, {.eventIndex = 3}};
        std::string asked;
        server.network.onRequest = [&](net::Request, const Json& what) {
            asked += what["action"].text() + std::to_string(what["event_index"].number()) + " ";
        };
        const int64_t coins = server.save.getAsset(vqGameResourceData::Coin);
        int left = 0;
        puzzle::EventReport().send(6);
        EXPECT_EQ(asked, "add_progress2 ");
        server.network.endSession();
        SERVER_URL = "http://game.example/access";
        puzzle::EventReport events;
        events.send(7);
        EXPECT_EQ(asked, "add_progress2 activate1 add_progress2 ") << "before the show is over";
        server.reply("[]");
        events.showReward(*server.scene(), [&] { ++left; });
        server.pilot.steps(2);
        EXPECT_EQ(left, 0) << "it waits for the answer";
        server.reply(R"([{"cmd":24,"params":{"server_cmd":)" + std::to_string(c.command) + "," + c.params + "}}]");
        server.pilot.steps(70);
        EXPECT_EQ(left, c.isShown ? 0 : 1) << c.params;
        server.game.clickBackButton(nullptr);
        server.pilot.steps(5);
        EXPECT_EQ(left, 1) << c.params;
        EXPECT_EQ(server.save.getAsset(vqGameResourceData::Coin), coins) << "the server has granted it";
    }
}
