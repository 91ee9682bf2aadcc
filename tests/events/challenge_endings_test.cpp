// A run of the challenge after whatever can end a stage: nothing is gained by it, and nothing lost.
#include "canvas/machine.h"
#include "events/challenge/window_game_event_challenge.h"
#include "events/contender.h"
#include "framework/scenes/layer_loading.h"
#include "framework/scenes/state_game.h"
#include "net/requests.h"
#include "puzzle/flow/challenge/challenge_result.h"
#include "puzzle/flow/option_panel.h"
#include "puzzle/flow/stage_flow.h"

namespace {
using framework::ChallengeRun;
using puzzle::ChallengeResult, puzzle::OptionPanel, puzzle::Table;
using Window = vqWindowGameEvent_Challenge;

// Button and BackKey leave through the game's own dialogs. Closing ends the game in the normal way
// and starts it again, and Kill does so without what the ending wrote.
enum class By { Button, BackKey, Closing, Kill };
constexpr std::pair<By, const char*> endings[] = {
    {By::Button, "button"}, {By::BackKey, "back key"}, {By::Closing, "closed"}, {By::Kill, "killed"}};

struct Endings : testing::Test {
    // Stands before game so that it outlives it: each new game is started on the same device.
    Device device;
    std::optional<Contender> game;

    void start() {
        game.reset();
        game.emplace(device);
        engine::settings::set("ads", "watch");
    }
    // What the game does while it ends counts for nothing. The server lives on.
    void kill() {
        // The saved files are read while the game still runs and written back after it has ended.
        // This undoes whatever the ending itself saved to them, as if the process had vanished.
        std::map<std::string, std::string> files;
        for (const auto& file : std::filesystem::directory_iterator(device.folder))
            if (file.path().extension() == ".vq")
                files[file.path().filename()] = canvas::files::readWhole(file.path()).value_or("");
        game.reset();
        for (const auto& [name, bytes] : files)
            device.write(name, bytes);
        start();
    }
    void leaveStage(By ending) {
        if (ending == By::Closing)
            return start();
        if (ending == By::Kill)
            return kill();
        // The value is only a mark, and leaving the stage must not change it.
        g_showRecommendPuzzleItemStage = 0; // no stage, and not none
        // The cast to void gives both arms of the choice the same type.
        ending == By::Button ? void(game->press(OptionPanel::Option)) : game->pilot.key(canvas::backKey);
        game->pilot.steps(60);
        ASSERT_TRUE(game->press(OptionPanel::Exit) && game->press(framework::answer::Right));
        ASSERT_TRUE(game->pilot.until([] { return GameRun::state() == "st_game" && !vqLayerLoading::ifAny(); }));
        EXPECT_EQ(g_showRecommendPuzzleItemStage, 0) << "a pause is no loss";
        // Each round waits up to 200 steps for the challenge's button, then closes whatever covers
        // it with the back key.
        while (!game->pilot.until([&] { return game->pilot.showing("Challenge"); }, 200))
            game->pilot.key(canvas::backKey); // the town greets him with offers
    }
    void leavePopup(By ending) {
        game->pilot.steps(40);
        // A closed or killed game is already back at its start, so there is no window left to
        // close.
        if (ending == By::Closing || ending == By::Kill)
            return ending == By::Kill ? kill() : start();
        ending == By::Button ? void(game->press(prestage::Close)) : game->pilot.key(canvas::backKey);
        ASSERT_TRUE(game->press(Window::Close));
    }
    // A failed ASSERT only leaves the helper it stands in, so callers wrap these helpers in
    // ASSERT_NO_FATAL_FAILURE to stop as well.
    void enterStage(int button) {
        ASSERT_TRUE(game->press(button));
        ASSERT_TRUE(game->pilot.until([] {
            // The order matters: the() is asked only once the layer exists. A board that is not
            // calm yet could not take the first move.
            return vqLayerPuzzle::ifAny() && vqLayerPuzzle::the().flow()->hasBegun() && Table::board().isCalm();
        }));
    }
    void makeMoves(int count) {
        // Counts the moves the board has booked, not the drags made.
        for (const int before = Table::board().progress.movesUsed;
             Table::board().progress.movesUsed < before + count;) {
            // Looked up anew for each move, since the last one has changed the board.
            const auto roads = puzzle::roads(Table::board());
            const puzzle::Places& places = vqLayerPuzzle::the().view().places();
            game->pilot.drag(places.at(roads.front().from), places.at(roads.front().to), 3);
            ASSERT_TRUE(game->pilot.until([] { return Table::board().isTurnOver() && Table::board().isCalm(); }));
        }
    }
};
}

TEST_F(Endings, takeNoMoveBackAndGiveNoneAgain) {
    start();
    game->openWindow();
    ASSERT_TRUE(game->press(Window::FirstStart));
    // Starting with a video adds three moves to the pool, and only this once.
    ASSERT_NO_FATAL_FAILURE(enterStage(prestage::StartWithVideo));
    const int stage = game->run.stage();
    int made = 0;
    for (const auto& [ending, name] : endings) {
        SCOPED_TRACE(name);
        ASSERT_NO_FATAL_FAILURE(makeMoves(2));
        made += 2;
        const int points = game->run.points();
        EXPECT_GT(points, 0);
        ASSERT_NO_FATAL_FAILURE(leaveStage(ending));
        game->openWindow();
        ASSERT_TRUE(game->press(Window::Continue));
        game->pilot.steps(40);
        EXPECT_EQ(game->run.stage(), stage);
        EXPECT_EQ(game->run.points(), points);
        EXPECT_FALSE(game->pilot.press(prestage::StartWithVideo)) << "its three moves were given";
        ASSERT_NO_FATAL_FAILURE(enterStage(prestage::Start));
        // Two moves are made before each ending, so the pool plus 3 is reduced by 2, 4, 6 and then
        // 8. A move given back or lost at one ending would show from there on.
        EXPECT_EQ(Table::board().progress.movesLeft, ChallengeRun::wholePool + 3 - made);
    }
}

TEST_F(Endings, tellTheServerThePointsWhereverTheWindowIsClosed) {
    start();
    game->openWindow();
    ASSERT_TRUE(game->press(Window::FirstStart));
    ASSERT_NO_FATAL_FAILURE(enterStage(prestage::Start));
    int64_t told = 0;
    const auto addPointsAndListen = [&] {
        game->run.makeMove();
        game->run.addPoints(700);
        vqNetwork::the().onRequest = [&](net::Request, const canvas::Json& sent) {
            // Keeps the last score that was sent and passes over other requests. It writes to
            // told, which is declared outside because it is read after the game has ended.
            told = sent["action"].text() == "register_score" ? sent["score"].number() : told;
        };
    };
    addPointsAndListen();
    // Ending the game is what must send the score; no step runs in between.
    game.reset();
    EXPECT_EQ(told, 700) << "in the stage";

    start();
    game->openWindow();
    ASSERT_TRUE(game->press(Window::Continue));
    ASSERT_NO_FATAL_FAILURE(enterStage(prestage::Start));
    addPointsAndListen();
    // One step is enough to begin the change to the town but not to finish it, so the game ends in
    // between. The score sent is the run's total, 700 + 700.
    vqActionChangeToMainMap::initAction();
    game->pilot.steps(1);
    game.reset();
    EXPECT_EQ(told, 1400) << "behind the page that hides the town's loading";
}

TEST_F(Endings, leaveACombinationItsPointsOnlyWithItsMove) {
    start();
    game->openWindow();
    ASSERT_TRUE(game->press(Window::FirstStart));
    ASSERT_NO_FATAL_FAILURE(enterStage(prestage::Start));
    puzzle::Board& board = Table::board();
    const auto points = [&] { return game->run.points(); };
    const auto swap = [&](const puzzle::Road& road) {
        const puzzle::Places& places = vqLayerPuzzle::the().view().places();
        game->pilot.drag(places.at(road.from), places.at(road.to), 3);
    };
    const auto combine = [&] {
        const puzzle::Road road = puzzle::roads(board).front();
        // Puts a rocket on both ends of a possible move, so that the swap combines them.
        board[road.from].block = board[road.to].block = puzzle::Block::RowRocket;
        const int before = points();
        swap(road);
        // The swap alone earns nothing; the points come when the move is booked.
        EXPECT_EQ(points(), before);
        return road;
    };
    const auto pointsOfMove = [&] { // when it counts, and nothing has burst yet
        const int before = points(), moves = board.progress.movesUsed;
        // Stops as soon as the move is booked, so the difference holds the points given with it
        // and not those of later bursts.
        EXPECT_TRUE(game->pilot.until([&] { return board.progress.movesUsed > moves; }, 60));
        return points() - before;
    };
    // With both rockets gone before the move is booked, the combination falls through: no move is
    // used.
    const puzzle::Road cut = combine();
    for (const puzzle::Spot rocket : {cut.from, cut.to}) // late blasts take both
        board[rocket].clear();
    ASSERT_TRUE(game->pilot.until([&] { return board.isCalm(); }));
    EXPECT_EQ(board.progress.movesUsed, 0);
    swap(puzzle::roads(board).front());
    // The next plain move must not inherit the points of the lost combination, which would bring
    // it to 75 or more. The combination at the end is left to finish and does earn them.
    EXPECT_LT(pointsOfMove(), 75);
    ASSERT_TRUE(game->pilot.until([&] { return board.isCalm(); }));
    combine();
    EXPECT_GE(pointsOfMove(), 75);
}

TEST_F(Endings, leaveAStartThatWasPaid) {
    start();
    netSendChallengeScore(600, 1052, nullptr); // who is ranked pays
    game->openWindow();
    // Counted after the first start, so the coins which that start brought are already in it.
    const int coins = game->owned(vqGameResourceData::Coin);
    ASSERT_TRUE(game->press(Window::CoinStart) && game->press(framework::answer::Right));
    for (const auto& [ending, name] : endings) {
        SCOPED_TRACE(name);
        ASSERT_NO_FATAL_FAILURE(leavePopup(ending));
        game->openWindow();
        ASSERT_TRUE(game->press(Window::Continue));
    }
    game->enterStage();
    EXPECT_EQ(Table::board().progress.movesLeft, ChallengeRun::wholePool);
    // The start was paid once. Closing and killing each start the game again, and each of these
    // two starts brings coinsOfAStart, hence the 2.
    EXPECT_EQ(game->owned(vqGameResourceData::Coin), coins - Window::neededCoinForRetry + 2 * Contender::coinsOfAStart);
}

TEST_F(Endings, findWhatWasPlayedReportedEachMinuteAndWhenTheGameGoesToTheBackground) {
    start();
    game->openWindow();
    ASSERT_TRUE(game->press(Window::FirstStart));
    game->enterStage();
    const auto reported = [&] {
        // The score is read back from the season's own ranking, and ten steps give the answer time
        // to arrive.
        netRequestRanking(1, "-1", nullptr);
        game->pilot.steps(10);
        return game->season.myRanking.score;
    };
    vqDailyQuestStaticsData& counters = player().getDailyQuestStaticsRef();
    const auto win = [&](int points) {
        game->run.addPoints(points);
        // Left unsaved, so isChangedValue() tells afterwards whether the counters were written
        // along with the report.
        counters.addUnsaved(QUEST_COUNT_MAKE_ROCKET);
    };
    win(700);
    // No step runs before the check below, so the counters have to be saved within this call.
    canvas::Machine::the().background();
    EXPECT_FALSE(counters.isChangedValue());
    EXPECT_EQ(reported(), 700);
    win(100);
    // 60 * 60 steps are one minute, enough for the regular report: 700 + 100 = 800.
    game->pilot.steps(60 * 60);
    EXPECT_FALSE(counters.isChangedValue());
    EXPECT_EQ(reported(), 800);
}

TEST_F(Endings, aSeasonThatEndsInAStageCountsWhatWasPlayed) {
    start();
    game->openWindow();
    ASSERT_TRUE(game->press(Window::FirstStart));
    game->enterStage();
    ASSERT_NO_FATAL_FAILURE(makeMoves(1));
    game->run.addPoints(700);
    game->endSeason();
    // The season ends in the middle of the stage, so the message gets up to 900 steps, or 15 s, to
    // appear.
    ASSERT_TRUE(game->pilot.until([&] { return game->pilot.showing("Season over"); }, 900));
    EXPECT_TRUE(game->pilot.showing("The season is over"));
    // The run's points hold both the move made and the 700 added, and all of them must have
    // reached the ranking.
    EXPECT_EQ(game->season.myRanking.score, game->run.points());
    ASSERT_TRUE(game->press(ChallengeResult::Main));
    ASSERT_TRUE(game->pilot.until([] { return GameRun::state() == "st_game"; }));
    game->pilot.steps(60);
    EXPECT_FALSE(game->run.isOn());

    // Three days in milliseconds, 259,200,000 in all.
    constexpr int64_t untilTheNext = 3 * 86'400'000;
    game->pilot.setClock(canvas::app::nowMs() + untilTheNext);
    // The new clock alone is not enough here: the event is asked for again and gets 60 steps
    // before the window opens.
    netSendActionUpdate("game_event");
    game->pilot.steps(60);
    game->openWindow();
    EXPECT_TRUE(game->press(Window::FirstStart)) << "all begin anew";
    EXPECT_EQ(game->run.points(), 0);
}
