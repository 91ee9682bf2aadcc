// The stages of the pack, played by the rules alone.
#include "canvas/files.h"
#include "puzzle/board/player/player.h"
#include "support/game_fixture.h"
#include "tiled/file.h"
#include <gtest/gtest.h>

using namespace puzzle;

TEST(PackStages, eachObstacleStartsWithoutAMatchAndCanBeWon) {
    if (!Game::hasPack())
        GTEST_SKIP() << "the pack is not built";
    struct Case {
        const char* map;
        Goal goal;
        int count;
    };
    Game game;
    for (const Case& c :
         {Case{"s1004", Goal::OffWork, 2}, Case{"s1008", Goal::Documents, 25}, Case{"s1012", Goal::Garbage, 9},
          Case{"s1026", Goal::Documents, 12}, Case{"s1035", Goal::Buried, 4}, Case{"s1037", Goal::Turf, 50},
          Case{"s1045", Goal::Documents, 16}, Case{"s1059", Goal::Garbage, 6}, Case{"s1068", Goal::Approvals, 5},
          Case{"s1075", Goal::Cats, 6}, Case{"s1080", Goal::Coffee, 11}, Case{"s1086", Goal::Garbage, 9}}) {
        const auto text = canvas::files::read(std::string("puz_map/") + c.map + ".tmx");
        const tiled::Map map = tiled::File::parse(*text, {})->read();
        Stage stage;
        stage.hasHints = false;
        stage.progress.required[size_t(c.goal)] = c.count;
        stage.progress.garbageToFeed = 9;
        stage.progress.moveLimit = 60;
        const auto complain = [&](const std::string& line) { ADD_FAILURE() << c.map << ": " << line; };
        for (uint64_t seed = 1; seed < 30; ++seed)
            EXPECT_EQ(findFault(Player(map, stage, seed, true, complain).board()), "") << c.map;
        Player player(map, stage, 1, true, complain);
        player.playToVerdict();
        EXPECT_TRUE(player.board().progress.isClear()) << c.map;
    }
}
