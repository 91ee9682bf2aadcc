// Events and tickets as a player meets them: between won stages and the town, with the game's own server.
#include "progress/season_ticket_manager.h"
#include "puzzle/board/board.h"
#include "puzzle/flow/clear/result_screen.h"
#include "puzzle/view/layer_puzzle.h"
#include "support/running_game.h"

namespace {
constexpr int64_t day = 86400;

struct Played : testing::Test {
    Device device;
    std::optional<OnlineRun> run;

    void SetUp() override { logIn(); }
    void logIn() {
        run.emplace(device);
        run->goToTown();
    }
    void press(int button) {
        ASSERT_TRUE(run->pilot.until([&] { return run->pilot.press(button); }, 600)) << button;
    }
    void win(int stage) { // and leave its result
        player().setClearGameEvent(once::SecondCoinOffer, true);
        vqGame::the().startStage(player().currentStage = stage);
        ASSERT_TRUE(
            run->pilot.until([] { return vqLayerPuzzle::ifAny() && vqLayerPuzzle::the().board().isTurnOver(); }));
        puzzle::Progress& progress = vqLayerPuzzle::the().board().progress;
        progress.done = progress.required;
        press(puzzle::ResultScreen::Next);
        press(puzzle::ResultScreen::ToTown);
        run->pilot.steps(90);
    }
    void stayAway(int64_t seconds) {
        run->pilot.setClock(canvas::app::nowMs() + seconds * 1000);
        run->pilot.steps(5);
    }
    bool shows(std::string_view text) { return run->pilot.showing(text); }
};

TEST_F(Played, WinsFillARewardEventWhoseTimeGoesOnWhileThePlayerIsAway) {
    constexpr int event = 11;
    win(1013);
    EXPECT_TRUE(shows("Vera's Lucky Boxes"));
    win(1014);
    win(1015);
    const int64_t coins = vqSave::the().getAsset(vqGameResourceData::Coin);
    logIn();
    EXPECT_EQ(vqSave::the().getAsset(vqGameResourceData::Coin), coins);
    EXPECT_EQ(player().getGameEventData(event).eventProgress, 2);

    stayAway(day);
    EXPECT_NEAR(player().getGameEventData(event).expireSeconds, day, 120);
    EXPECT_EQ(player().continuousConnect, 2) << "the new day counts without a login";
}

TEST_F(Played, TheNextTownPopupWaitsForTheNoteAboutTheTicket) {
    constexpr int takeGift = 100;
    win(1016);
    press(takeGift);
    run->pilot.steps(30);
    EXPECT_TRUE(vqSeasonTicketManager::the().isExistAdFree() && shows("The season ticket is yours!"));
    EXPECT_FALSE(shows("Replay"));
    press(framework::answer::Left);
    run->pilot.steps(30);
    EXPECT_TRUE(shows("Replay")) << "the story window";
}
}
