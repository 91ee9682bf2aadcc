// Stages from their start to their result, and what the player has of them.
#include "canvas/sound.h"
#include "framework/challenge.h"
#include "framework/stage_progress.h"
#include "gamedata/stages.h"
#include "maps/game_map_stage.h"
#include "net/server_settings.h"
#include "support/running_game.h"

namespace {
struct Rules : vqStageProgress {
    std::string told;
    void stageClearAction() override { told += "clear "; }
    void stageFailAction() override { told += "fail "; }
    void endStageAction() override { told += "end "; }
    void doEndTimeStop() override { told += "time "; }
};

class Stages : public testing::Test {
protected:
    void SetUp() override {
        run.emplace(device);
        run->goToTown();
    }
    void enter(int stage) {
        ASSERT_TRUE(vqGame::the().startStage(stage));
        ASSERT_TRUE(run->pilot.until([] { return GameRun::state() == "st_stage"; }, 10));
        run->pilot.steps(30);
    }
    void end(bool cleared) {
        vqStageProgress* rules = vqGame::the().getCurrentStageProgress();
        cleared ? rules->stageClear() : rules->stageFail();
        ASSERT_TRUE(run->pilot.until([] { return vqGameResult::ifAny(); }, 65));
        run->pilot.steps(60);
    }
    Device device;
    std::optional<GameRun> run;
};
}

TEST(StageRules, endOnceAndASecondLater) {
    canvas::Pilot pilot;
    const auto made = canvas::build<Rules>();
    Rules& rules = *made;
    rules.initStage();
    rules.timeStop(2);
    for (int frame = 0; frame < 6; ++frame)
        rules.update(0.5f);
    EXPECT_EQ(rules.told, "time ");
    rules.addStageProgressState(Rules::DeployWindow);
    rules.removeStageProgressState(Rules::Webtoon);
    EXPECT_EQ(rules.getStateProgressState(), Rules::DeployWindow);
    rules.stageClear();
    rules.stageFail();
    rules.update(5); // a window is open
    EXPECT_EQ(rules.told, "time clear ");
    rules.removeStageProgressState(Rules::DeployWindow);
    rules.update(0.9f);
    EXPECT_EQ(rules.told, "time clear ");
    for (int frame = 0; frame < 5; ++frame)
        rules.update(0.5f);
    EXPECT_EQ(rules.told, "time clear end ");
    EXPECT_TRUE(rules.isCleared());
}

TEST_F(Stages, openOnTheThirdStepWithTheirMusic) {
    vqGame::the().startStage(1001);
    run->pilot.steps(1);
    EXPECT_EQ(GameRun::state(), "st_start_stage");
    EXPECT_EQ(vqGame::the().getCurrentGameMap(), nullptr);
    run->pilot.steps(2);
    EXPECT_EQ(GameRun::state(), "st_start_stage");
    EXPECT_EQ(canvas::music::current(), "sound/BGM_GoingToWork.mp3");
    run->pilot.steps(1);
    EXPECT_EQ(GameRun::state(), "st_stage");
    EXPECT_EQ(canvas::music::current(), "sound/BGM_WorkLifeBallance.mp3");
    EXPECT_NE(vqGame::the().getCurrentGameMapStage(), nullptr);
}

TEST_F(Stages, payWhatIsClearedAndLeadOn) {
    const auto stars = [] { return vqSave::the().getAsset(1); };
    enter(1001);
    end(false);
    EXPECT_EQ(stars(), 0);
    EXPECT_EQ(player().currentStage, 1001);
    EXPECT_FALSE(player().stageClearDataMap[1001].isClear);

    run->pilot.press(1); // once more
    run->pilot.steps(40);
    EXPECT_EQ(vqGame::the().getCurrentStageIndex(), 1001);
    end(true);
    EXPECT_EQ(stars(), 1);
    EXPECT_EQ(player().currentStage, 1002);
    EXPECT_EQ(player().stageClearDataMap[1001].star, 1);
    vqGame::the().recordClear(); // whoever else ends the stage pays nothing more
    EXPECT_EQ(stars(), 1);

    run->pilot.press(2); // the next one
    run->pilot.steps(40);
    EXPECT_EQ(vqGame::the().getCurrentStageIndex(), 1002);
    run->pilot.press(0);
    enter(1001); // an old one again
    end(true);
    EXPECT_EQ(stars(), 2);
    EXPECT_EQ(player().currentStage, 1002);

    run->pilot.press(0);
    EXPECT_EQ(GameRun::state(), "st_game");
    EXPECT_EQ(vqGame::the().getCurrentGameMap(), nullptr) << "it is built behind the loading page";
    run->pilot.key(canvas::backKey);
    run->pilot.steps(15);
    run->pilot.key(canvas::backKey); // the town stands, still behind the page
    run->pilot.steps(15);
    EXPECT_EQ(vqPopupWindowManager::the().waiting(), 0u);
    EXPECT_FALSE(run->pilot.showing("Leave the game?"));
    EXPECT_NE(vqGame::the().getCurrentGameMap(), nullptr);
    EXPECT_EQ(vqGame::the().getCurrentStageProgress(), nullptr);
    EXPECT_FALSE(vqGame::the().startStage(77));
    run->pilot.steps(10);
    EXPECT_EQ(GameRun::state(), "st_game");
    EXPECT_EQ(run->count("there is no stage 77"), 1u);
}

TEST_F(Stages, offerHelpAfterSomeFailures) {
    device.write("kq - recom_puzzle.csv", "index,stage_index\nBEGIN\n1,1001\nEND\n");
    vqGame& game = vqGame::the();
    game.resetGameData();
    const auto offers = [&](int gap) {
        g_server.failRecommendPuzzleItemGap = gap;
        std::string at;
        for (int failures = 0; failures < 5; ++failures) {
            player().stageClearDataMap[1001].retryCount = failures;
            game.checkAndSetShowRecommendPuzzlePopup(1001);
            if (g_showRecommendPuzzleItemStage == 1001)
                at += std::to_string(failures);
        }
        return at;
    };
    EXPECT_EQ(offers(0), "0");
    EXPECT_EQ(offers(-1), "01234");
    EXPECT_EQ(offers(2), "024");
    game.checkAndSetShowRecommendPuzzlePopup(1002);
    EXPECT_EQ(g_showRecommendPuzzleItemStage, -1);

    EXPECT_EQ(vqGame::getSmartboostingBuffID(0, "Skin_2"), 5000);
    EXPECT_EQ(vqGame::getSmartboostingBuffID(2, "Skin_2"), -1);
}

TEST_F(Stages, rankingsComeFromTheServer) {
    framework::Challenge& challenge = vqGame::the().challenge();
    player().nickname = "Ada";
    challenge.initRankingInfo(*canvas::Json::parse(
        R"({"user_rank": 7, "all_user": 90, "ranking_list": [{"rank": 1, "nickname": "Bo"}, {"prev_ranking": 3}]})"));
    EXPECT_EQ(challenge.myRanking.rank, 7);
    EXPECT_EQ(challenge.myRanking.nickname, "Ada");
    ASSERT_EQ(challenge.rankingList.size(), 2u);
    EXPECT_EQ(challenge.rankingList[0].prevRanking, -1);
    EXPECT_EQ(challenge.rankingList[1].prevRanking, 3);
    challenge.initPastRankingList(*canvas::Json::parse(R"([{"rank_title": "3-2-1"}, {"rank_title": "3-2"}])"));
    EXPECT_EQ(challenge.pastRankingList[0].rankTitle, (std::array{3, 2, 1}));
    EXPECT_EQ(challenge.pastRankingList[1].rankTitle, (std::array{-1, -1, -1}));
}
