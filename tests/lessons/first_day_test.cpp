// From the first start through the town's lessons.
#include "framework/scenes/layer_loading.h"
#include "framework/scenes/state_game.h"
#include "lessons/pupil.h"
#include "puzzle/flow/clear/result_screen.h"
#include "puzzle/start/sheet.h"
#include "shop/gifts/window_gift_box.h"
#include "story/cinema/layer_cinema_scene.h"
#include "story/windows/window_story.h"
#include "story/windows/window_story_progress_list.h"
#include "support/running_game.h"
#include "town/action_open_object_event.h"
#include "town/window_open_object.h"
#include "ui/game_ui_main.h"

namespace {
// GameRun is the first base, so its pilot is ready when Pupil refers to it.
struct Newcomer : GameRun, Pupil {
    using GameRun::pilot;
    Newcomer(const Device& device, bool isOffline)
        : GameRun(device, [] { vqSave::the().setShowDebugFlag(0); }, {.offline = isOffline})
        , Pupil{GameRun::pilot} {}

    // Skip is pressed again at each check until the cinema mode has ended, since the button need
    // not be there at once. If an opening event follows, its window is awaited and closed, or it
    // would lie over the arrows of the next lesson.
    void skipStory() {
        ASSERT_TRUE(pilot.until(isCinemaSceneMode));
        ASSERT_TRUE(pilot.until([&] {
            pilot.press(vqLayerCinemaScene::Skip);
            return !isCinemaSceneMode();
        }));
        const auto welcome = [] { return findBelow<vqWindowOpenObject>(*canvas::app::scene()); };
        if (vqActionOpenObjectEvent::ifAny() && pilot.until(welcome)) {
            pilot.steps(30);
            pilot.press(framework::closeNumber);
        }
    }
    void enterStage() { // through the popup before it
        ASSERT_TRUE(pilot.until([&] {
            // Start is pressed only while the town's state is on. Once the change to the stage is
            // under way, the loop just waits for the puzzle layer.
            if (state() == "st_game")
                pilot.press(prestage::Start);
            return vqLayerPuzzle::ifAny() != nullptr;
        }));
    }
    void learnAndWin(int stage) {
        ASSERT_TRUE(pilot.until([] { return vqLayerPuzzle::ifAny() && vqTutorial::isRunning(); }));
        ASSERT_EQ(vqGame::the().getCurrentStageIndex(), stage);
        learnOnBoard();
        // The win is made by hand: all goals are set as done with one move left, and the result
        // screens are pressed away until the town is back.
        puzzle::Progress& progress = puzzle::Table::board().progress;
        progress.movesLeft = 1;
        progress.done = progress.required;
        ASSERT_TRUE(pilot.until([&] {
            // The second button is tried only if the first could not be pressed.
            pilot.press(puzzle::ResultScreen::Next) || pilot.press(puzzle::ResultScreen::ToTown);
            return state() == "st_game";
        }));
    }
    void follow(int row) {
        ASSERT_TRUE(comesTo(row)) << row << " is due, not " << step();
        followArrow();
    }
    // In each round the story button is tried, and if it cannot be pressed, the back key closes
    // whatever lies above it. The limit is just 20, because each check takes 30 steps by itself.
    void openStories() { // past the offers that greet him
        ASSERT_TRUE(pilot.until(
            [&] {
                pilot.steps(30);
                if (!g_windowStory && !pilot.press(vqGameUiMain::Story))
                    pilot.key(canvas::backKey);
                return bool(g_windowStory);
            },
            20));
        pilot.steps(30);
    }
    void waitForSight() {
        ASSERT_TRUE(pilot.until([] { return !framework::isHiddenByLoading(); }));
    }
    // Waits until the loading page is gone and the words have stood for a while, since an earlier
    // tap would not turn the page.
    void listenTo(int row) {
        ASSERT_TRUE(comesTo(row)) << row << " is due, not " << step();
        waitForSight();
        pilot.steps(40);
        tapAnywhere();
    }
};

// The device belongs to the test and not to the newcomer. Each Newcomer built on it is a new start
// of the game that finds what the one before had saved.
struct FirstDay : puzzle::PuzzleFlow, testing::WithParamInterface<bool> {
    Device device;
};
}

TEST_P(FirstDay, arrowsLeadFromTheFirstStartToTheFirstChaptersReward) {
    {
        Newcomer he(device, GetParam());
        he.goToTown();
        EXPECT_EQ(he.step(), lesson::OpeningStory);
        he.skipStory();
        ASSERT_TRUE(he.comesTo(10001));
    } // and closes the game
    {
        Newcomer he(device, GetParam());
        he.goToTown();
        // The lesson on the board was due when the game closed, but after the restart the way
        // leads through the town again, with an arrow to the stage.
        he.follow(1002);
        he.enterStage();
        he.learnAndWin(1001);

        ASSERT_TRUE(he.comesTo(lesson::StoryButton));
        he.pilot.steps(60);
        // A press on another button than the one shown must leave the lesson where it is, so the
        // same row is followed right after.
        he.pilot.press(vqGameUiMain::Puzzle);
        he.follow(lesson::StoryButton);
        he.follow(1004);
        EXPECT_TRUE(he.step() == 1004 && !he.arrow()) << "it ends with its story";
        he.skipStory();
        vqWindowGiftBox::make(canvas::app::scene(), framework::modalHeight); // as a tap in the very next step does
        // 60 steps without row 1005 show that it is held back. The back key closes the window, and
        // then the row comes.
        EXPECT_FALSE(he.comesTo(1005, 60)) << "it waits for the window";
        he.pilot.key(canvas::backKey);
        he.follow(1005);
        he.enterStage();
        he.learnAndWin(1002);

        he.listenTo(100001);
        he.tapAnywhere(); // a trembling finger leaves no page unread
        he.listenTo(100002);
        he.follow(100003);
        he.skipStory();
        he.follow(100004);
        he.enterStage();
        he.learnAndWin(1003);

        ASSERT_TRUE(he.comesTo(1006));
        he.pilot.steps(60);
        // The tap goes to the button's stored position instead of one derived from the arrow, so
        // it also tells whether the arrow's target is where the game says it is.
        he.pilot.tap(g_collectionPos); // where an arrow points
        for (const int row : {1007, 1008, 1009})
            he.listenTo(row);
        EXPECT_FALSE(vqTutorial::isRunning());
        // The saved file is read back only in the offline run. Online, the first operand settles
        // the check and nothing is loaded.
        EXPECT_TRUE(!GetParam() || (vqSave::the().loadGame() && player().isCompletedTutorial(1009)))
            << "a game that is killed now tells it again";

        he.pilot.steps(60);
        he.openStories();
        he.pilot.tap(g_storyButtonPos);
        he.skipStory();
        ASSERT_TRUE(he.pilot.until([] { return bool(g_windowStory); }));
        he.pilot.steps(30);
        // Claim is pressed until it is there to be pressed. The chapter counts as cleared only
        // after that.
        ASSERT_TRUE(he.pilot.until([&] { return he.pilot.press(vqWindowStoryProgressList::Claim); }));
        EXPECT_TRUE(player().isClearedChapter(firstChapter));
        EXPECT_EQ(he.count("tutorial 1"), 0u) << "no row is faulty";
    }
    // A third start on the same device: with all of it learnt, nothing may begin again.
    Newcomer he(device, GetParam());
    he.goToTown();
    EXPECT_FALSE(vqTutorial::isRunning()) << he.step();
}
INSTANTIATE_TEST_SUITE_P(Played, FirstDay, testing::Bool(),
                         [](const auto& info) { return info.param ? "offline" : "online"; });

TEST_F(FirstDay, whoLeavesTheBeatenPathIsNotHeld) {
    Newcomer he(device, true);
    he.goToTown();
    he.skipStory();
    ASSERT_TRUE(he.comesTo(10001));
    vqActionChangeToMainMap::initAction(); // as after a lost stage
    // Stage 1001 was left without a win, so the lesson sends him to the stories but has to end
    // there instead of waiting for something he cannot do.
    he.follow(1004);
    EXPECT_FALSE(vqTutorial::isRunning()) << "there is no star";
    vqGame::the().startStage(1001);
    he.learnAndWin(1001);

    he.follow(lesson::StoryButton);
    he.pilot.steps(10);
    EXPECT_TRUE(g_windowStory && !vqTutorial::isRunning()) << "the play button lies behind the stories";
    vqActionChangeToMainMap::initAction();
    ASSERT_TRUE(he.comesTo(1005));
    // Adds the negative of what he owns, which leaves exactly 0 hearts. The arrow's button then
    // cannot start the stage, and the lesson must let go.
    player().addHearts(-int(vqSave::the().getAsset(vqGameResourceData::Heart)), false);
    he.followArrow();
    EXPECT_FALSE(vqTutorial::isRunning()) << "or the hearts window would stay for ever";
}

TEST_F(FirstDay, theFirstStageStartsWhenOnlyTheStoryWasKept) {
    {
        Newcomer he(device, true);
        he.goToTown();
        // Builds the in-between state directly: the opening story is marked and saved, the lessons
        // after it are not.
        player().setCompleteTutorial(lesson::OpeningStory, true);
        vqSave::the().saveGame(true);
    }
    Newcomer he(device, true);
    EXPECT_TRUE(he.comesTo(10001, 3000));
}

TEST_F(FirstDay, laterNewsAreToldOnceBetweenTwoClearsWhereAServerBringsThem) {
    Newcomer he(device, false);
    he.goToTown();
    he.skipStory();
    ASSERT_TRUE(he.comesTo(10001));
    // These two rows would otherwise be due in the town and stand before the news.
    for (const int row : {1004, 100003})
        player().setCompleteTutorial(row, true);
    // Each pair holds the stage just cleared and the row expected after it, with -1 for none.
    // Stage 1020 comes twice: first its row is told, then it must stay silent. currentStage is set
    // to the next stage, 1021 for 1020.
    for (const auto& [stage, row] : {std::pair{1019, -1}, {1020, 1020}, {1020, -1}, {1051, 1051}}) {
        player().currentStage = stage + 1;
        vqActionChangeToMainMap::initAction();
        he.pilot.steps(2);
        he.waitForSight();
        he.tapAnywhere(); // it was meant for the loading page
        he.pilot.steps(30);
        EXPECT_EQ(he.step(), row) << stage;
        he.tapAnywhere();
        EXPECT_FALSE(vqTutorial::isRunning());
    }
    player().setCompleteTutorial(1051, false);
    // The refusal is tried first, because the second round really starts the lesson. It also
    // leaves IS_SINGLE_MODE false when the test ends.
    for (const bool hasServer : {false, true}) {
        IS_SINGLE_MODE = !hasServer;
        EXPECT_EQ(vqTutorial::the().checkAndShowTutorial(canvas::app::scene(), lesson::Town), hasServer);
    }
}
