// A reward event as the player meets it, with the server.
#include "events/timed/layer_event_progress.h"
#include "events/timed/window_game_event_1.h"
#include "gamedata/milestones.h"
#include "puzzle/board/board.h"
#include "puzzle/start/game_ui_puzzle_start_popup.h"
#include "puzzle/view/layer_puzzle.h"
#include "story/windows/window_story.h"
#include "support/running_game.h"

namespace {
using namespace canvas;
constexpr int event = 11, startsAfter = stages::base + 13;

template<class T> T* find(Node* below = canvas::app::scene()) {
    for (const Ptr<Node>& child : below->children())
        if (T* found = dynamic_cast<T*>(child.get()); found || (found = find<T>(child.get())))
            return found;
    return nullptr;
}

void winAndGoHome(GameRun& run) {
    const int stage = player().currentStage;
    vqGame::the().startStage(stage);
    ASSERT_TRUE(run.pilot.until([] { return GameRun::state() == "st_stage"; }));
    run.pilot.steps(300);
    puzzle::Progress& progress = vqLayerPuzzle::the().board().progress;
    progress.done = progress.required;
    ASSERT_TRUE(run.pilot.until([&] { return player().currentStage != stage; }));
    for (int taps = 0; taps < 60 && GameRun::state() == "st_stage"; ++taps) {
        run.pilot.key(backKey);
        run.pilot.steps(30);
    }
    ASSERT_TRUE(run.pilot.until([] { return GameRun::state() == "st_game"; }));
    run.pilot.steps(60);
}

TEST(RewardEvent, BeginsAfterItsStageAndLeadsToTheNextWin) {
    const Device device;
    OnlineRun run(device);
    run.goToTown();
    player().currentStage = startsAfter;
    player().setClearGameEvent(once::FirstCoinOffer | once::SecondCoinOffer | once::TicketOffer, false);
    winAndGoHome(run);
    ASSERT_TRUE(find<vqWindowGameEvent_1>());

    ASSERT_TRUE(run.pilot.press(vqWindowGameEventCommon::Start));
    run.pilot.steps(30);
    EXPECT_FALSE(find<vqWindowStory>()) << "the town's next popup would cover the one before the stage";
    EXPECT_FALSE(find<vqWindowGameEvent_1>());
    const Node* strip = find<vqLayerEventProgress>();
    ASSERT_TRUE(strip);
    run.pilot.tap(strip->toWorld({171, 202}));
    run.pilot.steps(2);
    EXPECT_FALSE(find<vqGameUiPuzzleStartPopup>());
    ASSERT_TRUE(find<vqWindowGameEvent_1>());

    winAndGoHome(run);
    EXPECT_EQ(player().getGameEventData(event).eventProgress, 1);
}
}
