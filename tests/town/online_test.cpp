#include "support/running_game.h"
#include "town/game_map.h"
#include "town/window_building_reward.h"

TEST(TownOnline, the_cafe_fills_while_the_game_is_off_and_a_tap_collects) {
    const Device device;
    {
        OnlineRun first(device);
        first.goToTown();
    }
    OnlineRun run(device);
    run.pilot.setClock(canvas::app::nowMs() + 2 * 3'600'000);
    run.goToTown(); // the first visit has used up the offer that greets a new player
    run.pilot.steps(60);
    vqGameMap& town = *vqGame::the().getCurrentGameMap();
    const vqWindowBuildingReward& bubble = *town.getWindowBuildingReward(1);
    ASSERT_TRUE(bubble.visible());
    const int64_t coins = vqSave::the().getAsset(vqGameResourceData::Coin);
    town.centerMap(bubble.position());
    run.pilot.tap(bubble.toWorld({100, 200}));
    run.pilot.steps(90);
    EXPECT_EQ(vqSave::the().getAsset(vqGameResourceData::Coin), coins + 60);
    EXPECT_EQ(player().getDailyQuestStatics().getQuestCount(QUEST_COUNT_BUILDING_COINS), 60);
    EXPECT_FALSE(player().isExistBuildingReward());
}
