// The lessons of the pack's stages, and what a player can do wrong in them.
#include "app/solver.h"
#include "engine/label.h"
#include "engine/string_helper.h"
#include "lessons/pupil.h"
#include "maps/map_files.h"
#include "puzzle/board/player/player.h"
#include "puzzle/flow/stage_progress_puzzle.h"
#include "puzzle/screens/layer_puzzle_left_ui.h"
#include "support/game_fixture.h"

using namespace puzzle;

namespace {
using Row = vqGameDataTurorial;

// Table comes first among the bases, so its pilot already exists when Pupil binds a reference to
// it. The using line settles which of the two inherited pilots a plain school.pilot means.
struct School : Table, Pupil {
    using Table::pilot;
    // Both item assets start at 0, so an item used in a lesson cannot be one that the player
    // already had.
    explicit School(int stage)
        : Table(stage,
                [] {
                    vqSave::the().setShowDebugFlag(lesson::NoneInTown);
                    vqSave::the().setAsset(vqGameResourceData::InGameItem1, 0);
                    vqSave::the().setAsset(vqGameResourceData::InGameItem2, 0);
                })
        , Pupil{Table::pilot} {}
    // Needs a puzzle layer with a cover somewhere below it, since the search result is
    // dereferenced at once. A hidden cover is found as well, so its visibility can still be asked
    // after the lesson.
    static LessonCover& cover() { return *findBelow<LessonCover>(vqLayerPuzzle::the()); }
    static int moves() { return board().progress.movesUsed; }
};

// A game of its own fills the table of rows and ends on return. The rows are copied, so the result
// outlives it. Stages come in ascending order, and the rows of one stage keep the order of the
// table.
std::map<int, std::vector<Row>> lessonsByStage() {
    Game game;
    game.game.init();
    std::map<int, std::vector<Row>> lessons;
    for (const Row& row : vqGameDataTurorialManager::the())
        if (row.condition == "puzzle")
            lessons[row.conditionIndex].push_back(row);
    return lessons;
}

constexpr int shares = 8; // of the lessons, to be played at the same time
// GetParam() has a value in the TEST_P tests only. The TEST_F tests share this fixture and must
// not ask for it.
struct BoardLessons : PuzzleFlow, testing::WithParamInterface<int> {};
}

TEST_P(BoardLessons, canBePlayedByFollowingTheHand) {
    int number = 0;
    for (const auto& [stage, rows] : lessonsByStage()) {
        // The stages are dealt out in turn: positions 0, 8, 16 go to share 0, positions 1, 9, 17
        // to share 1. The counter advances before the skip, so all shares number the stages alike.
        if (number++ % shares != GetParam())
            continue;
        SCOPED_TRACE(stage);
        const auto count = [&rows = rows](std::string_view action) {
            return int(std::ranges::count(rows, action, &Row::action));
        };
        const int items = count("puzzle_item_click");
        School school(stage);
        EXPECT_TRUE(school.cover().visible());
        school.learnOnBoard();
        // An item takes two rows, one to pick it up and a puzzle_click for its target, and costs
        // no move. One drag, two puzzle_clicks and one puzzle_item_click give 1 + 2 + 0 - 1 = 2
        // moves.
        EXPECT_EQ(school.moves(), count("puzzle_drag") + count("puzzle_click") + count("skill_click") - items);
        EXPECT_EQ(school.board().tally.hammers + school.board().tally.buddies, items);
        // The lesson's item neither stays in the player's store nor leaves a debt there.
        EXPECT_EQ(school.owned(vqGameResourceData::InGameItem1) + school.owned(vqGameResourceData::InGameItem2), 0);
        EXPECT_FALSE(school.board().progress.isClear() || school.cover().visible() || school.hand());
        EXPECT_EQ(school.board().lesson.phase, Lesson::None);
        // The whole table is walked, so this fails both when a row of this stage is left open and
        // when a row of another stage is marked along with it.
        for (const Row& row : vqGameDataTurorialManager::the())
            EXPECT_EQ(player().isCompletedTutorial(row.index), row.conditionIndex == stage) << row.index;
    }
    // By now the counter has seen all stages, played or skipped. More than 8 of them means that
    // each remainder from 0 to 7 came up, so no share passed without playing anything.
    EXPECT_GT(number, shares);
}
INSTANTIATE_TEST_SUITE_P(Share, BoardLessons, testing::Range(0, shares));

TEST_F(BoardLessons, theSolverFollowsEachKindOfStepAndPlaysOnToTheVerdict) {
    for (const int stage : {1002, 1010, 1026, 1063}) { // swipe and double tap, skill, hammer, buddy
        School school(stage);
        int looks = 0;
        const app::Solved solved = app::solve(school.pilot, [&] {
            // The sixth look leaves two moves, which brings the verdict near however well the
            // solver plays.
            if (++looks == 6)
                school.board().progress.movesLeft = 2;
        });
        // Clearing the stage and running out of moves are both fine, but the caption on the screen
        // has to agree with what the solver reports.
        EXPECT_NE(solved, app::Solved::Stuck) << stage;
        EXPECT_TRUE(school.comes(solved == app::Solved::Cleared ? "Stage clear" : "Out of moves")) << stage;
    }
}

TEST_F(BoardLessons, theGoalsStandAboveTheCoverOnlyWhileTheyAreSpokenOf) {
    School school(1001);
    // Z orders compare only between siblings, so this climbs from the "LEVEL" label to its
    // ancestor that shares the cover's parent. The label must be showing somewhere below that
    // parent, or the climb never meets it.
    const auto isLit = [&] {
        const canvas::Node* node = school.pilot.showing("LEVEL");
        while (node->parent() != school.cover().parent())
            node = node->parent();
        return node->z() > school.cover().z();
    };
    EXPECT_FALSE(isLit());
    school.followHand();
    school.followHand();
    ASSERT_TRUE(school.comes("your goal"));
    EXPECT_TRUE(isLit());
    school.learnOnBoard();
    EXPECT_FALSE(isLit());
}

TEST_F(BoardLessons, coverAndWordsStepAsideWhileTheMovePlaysOut) {
    School school(1007);
    const int row = school.step();
    school.pilot.drag(school.at({6, 4}), school.at({6, 5}), 3);
    // 15 steps are enough for the cover to fade out, and further down for it to fade in again at
    // the next row.
    school.pilot.steps(15);
    EXPECT_EQ(school.cover().opacity(), 0);
    EXPECT_FALSE(school.pilot.showing("stand back"));
    ASSERT_TRUE(school.comesTo(row + 1));
    school.pilot.steps(15);
    EXPECT_EQ(school.cover().opacity(), 255);
    EXPECT_TRUE(school.pilot.showing("What a sweep"));
    EXPECT_TRUE(school.cover().isDark({6, 5})) << "the rocket is gone";
}

TEST_F(BoardLessons, theSecondOfTwoTapsLeavesNoPageUnread) {
    School school(1010);
    const int first = school.step();
    school.pilot.steps(60);
    // The 60 steps let the first page accept a tap. The second tap follows at once and must not
    // turn the page that has just appeared, so the lesson stands one row further, not two.
    school.tapAnywhere();
    school.tapAnywhere();
    EXPECT_EQ(school.step(), first + 1);
}

TEST_F(BoardLessons, miloAnswersATapOnHisFace) {
    School school(1010);
    constexpr int gaugeIsFull = 30003;
    // followHand() fails with ASSERT, which leaves only that function. Without the second
    // condition a failed step would repeat here for ever.
    while (school.step() != gaugeIsFull && !HasFatalFailure())
        school.followHand();
    const auto tapMilo = [&] {
        school.pilot.steps(60);
        school.pilot.tap(vqLayerPuzzle::the().view().places().beside(240, -200));
    };
    tapMilo();
    EXPECT_NE(school.step(), gaugeIsFull);
    EXPECT_EQ(school.moves(), 1) << "that turned a page, and Ada still has to say what to do";
    // The same tap now counts as the awaited one: it uses the second move and ends the lesson.
    tapMilo();
    EXPECT_FALSE(vqTutorial::isRunning());
    EXPECT_EQ(school.moves(), 2);
}

TEST_F(BoardLessons, aTapThatTurnsAPageTouchesNothingBelowIt) {
    constexpr Spot rocket{6, 5};
    for (const bool isOnHammer : {false, true}) {
        School school(1047);
        // With one hammer in store, a tap that slipped through the page would really pick it up.
        // The rocket put on the board is the bait for the other round.
        vqSave::the().setAsset(vqGameResourceData::InGameItem1, 1);
        school.board().put(rocket, Block::RowRocket);
        const canvas::Vec2 hammer = vqLayerPuzzleLeftUi::getUIPos(vqGameResourceData::InGameItem1);
        while (vqTutorial::isRunning()) {
            school.pilot.steps(60);
            school.pilot.tap(isOnHammer ? hammer : school.at(rocket));
        }
        school.pilot.steps(10);
        EXPECT_EQ(school.board().item.inHand, Item::None);
        school.pilot.tap(school.at(rocket));
        school.pilot.steps(10);
        EXPECT_EQ(school.moves(), 0) << "one tap fires no rocket";
    }
}

// Plays the lessons' moves without the lesson itself, on boards refilled from 20 different seeds,
// to show that each taught move still counts as a move after the earlier ones.
TEST_F(BoardLessons, laterMovesWorkWhateverHasFallenBefore) {
    constexpr uint64_t seeds = 20;
    const auto lessons = lessonsByStage();
    Game game;
    game.game.init();
    for (const auto& [index, steps] : lessons) {
        const auto takesMoreThanMoves = [](const Row& row) {
            return row.action == "puzzle_item_click" || row.action == "skill_click";
        };
        // Stages that also need an item or a skill are left out, because the loop below can only
        // pass on moves between cells.
        if (std::ranges::any_of(steps, takesMoreThanMoves))
            continue;
        game.game.startStage(index);
        const auto rules = canvas::build<vqStageProgressPuzzle>();
        rules->initStage();
        const tiled::Map map = maps::openMap("puz_map/", "s" + std::to_string(index) + ".tmx").value().read();
        for (uint64_t seed = 1; seed <= seeds; ++seed) {
            Player pupil(map, rules->stage(), seed, false, [](const std::string&) {});
            int moves = 0;
            for (const Row& row : steps)
                if (const std::string& text = row.actionParam1; !text.empty()) {
                    // Reads one-digit coordinates that stand two characters apart. The first cell
                    // is the first three characters and the second the last three, so "4;6" yields
                    // (4,6) twice, which is a tap. A text shorter than three characters would make
                    // the second offset wrap around.
                    const auto cell = [&](size_t at) { return Spot{text[at] - '0', text[at + 2] - '0'}; };
                    pupil.turn({cell(0), cell(text.size() - 3)});
                    EXPECT_EQ(pupil.board().progress.movesUsed, ++moves) << row.index << ", seed " << seed;
                }
            // If the taught moves alone could clear the stage, it would be over before the player
            // is on his own.
            EXPECT_FALSE(pupil.board().progress.isClear()) << index << ", seed " << seed;
        }
    }
}

TEST_F(BoardLessons, onlyTheShownMoveIsMade) {
    School school(1005);
    const int row = school.step();
    const Spot from{6, 5};
    EXPECT_TRUE(school.cover().isDark({5, 5}) && !school.cover().isDark(from));
    // The board as text serves as a fingerprint: after all the wrong attempts it must be the same,
    // character for character.
    const std::string before = toText(school.board());
    school.pilot.drag(school.at({6, 6}), school.at(from), 3); // the other block
    school.pilot.steps(10);
    school.pilot.drag(school.at(from), school.at({7, 5}), 3); // the wrong way
    // Three taps, so that a pair taken for a double tap would show as well.
    for (int taps = 0; taps < 3; ++taps) {
        school.pilot.steps(10);
        school.pilot.tap(school.at(from));
    }
    school.pilot.key(canvas::backKey);
    // A long wait, after which neither the lesson nor the board's own hint may have moved.
    school.pilot.steps(300);
    EXPECT_EQ(toText(school.board()), before);
    EXPECT_EQ(school.step(), row);
    EXPECT_FALSE(school.board().hint.at);
    ASSERT_TRUE(school.hand());

    // The hand goes as soon as the finger is down, not when the move is complete.
    school.pilot.down(school.at(from));
    school.pilot.steps(1);
    EXPECT_FALSE(school.hand());
    school.pilot.move(school.at({6, 6}));
    school.pilot.up();
    ASSERT_TRUE(school.comesTo(row + 1));
    school.pilot.key(canvas::backKey);
    school.pilot.steps(2);
    EXPECT_NE(school.step(), row + 1) << "it goes on";
}

TEST_F(BoardLessons, theHammerStrikesTheRowsCellWhereverABlockIsTouched) {
    School school(1027);
    school.tapAnywhere();
    school.followHand();
    school.tapAnywhere();
    school.pilot.steps(10);
    EXPECT_EQ(school.step(), 10046);
    // The tap lands on (3,7), yet the target is (6,7), the cell that the lesson's row names.
    school.pilot.tap(school.at({3, 7}));
    EXPECT_EQ(school.board().item.target, Spot(6, 7));
}

TEST_F(BoardLessons, aClearEndsItAsDoneAndIsSaved) {
    School school(1002);
    const int row = school.step();
    // The win comes while the first row is still waiting, so row + 1 was never shown. It must
    // count as completed all the same, and loadGame() proves that this was saved and not just held
    // in memory.
    school.win(5);
    EXPECT_FALSE(vqTutorial::isRunning());
    ASSERT_TRUE(vqSave::the().loadGame());
    EXPECT_TRUE(player().isClearedStage(1002) && player().isCompletedTutorial(row + 1));
}

TEST_F(BoardLessons, oneThatIsCutShortBeginsAnew) {
    School school(1002);
    const int first = school.step();
    school.followHand();
    // Starting the stage again in mid-lesson drops the running one. As it was not completed, it
    // begins at its first row and not where it stopped.
    vqGame::the().startStage(1002);
    school.pilot.steps(2);
    EXPECT_FALSE(vqTutorial::isRunning()) << "it went with its scene";
    EXPECT_TRUE(school.comesTo(first));
}

// Row 1 is sound and leads to row 2, which is faulty in a different way each time: a drag with one
// cell, an unsuitable cell, a missing parameter, a next row 7 that does not exist, or a next row 1
// that would go round in circles.
TEST_F(BoardLessons, aFaultyRowEndsIt) {
    for (const char* rest :
         {"0,puzzle,1002,puzzle_drag,4;6", "0,puzzle,1002,puzzle_click,0;0", "0,puzzle,1002,wait,",
          "0,puzzle,1002,puzzle_item_click,", "7,puzzle,1002,click_next,", "1,puzzle,1002,click_next,"}) {
        Table table(1002, [=] {
            vqSave::the().setShowDebugFlag(0);
            const std::string head = "index,next_tutorial,condition,condition_index,action,action_param_1\nBEGIN\n";
            canvas::files::replaceSafely("kq - tutorial.csv",
                                         head + "1,2,puzzle,1002,click_next,\n2," + rest + "\nEND\n");
            vqGameDataTurorialManager::the().init();
        });
        Pupil pupil{table.pilot};
        ASSERT_TRUE(pupil.comesTo(1)) << rest;
        // The first tap leads from row 1 to row 2. The second matters for the last two cases,
        // whose row 2 is a plain page and only goes wrong when it is turned.
        pupil.tapAnywhere();
        table.pilot.steps(20);
        pupil.tapAnywhere();
        table.pilot.steps(2);
        EXPECT_FALSE(vqTutorial::isRunning()) << rest;
        EXPECT_EQ(table.board().lesson.phase, Lesson::None) << rest;
    }
}

TEST_F(BoardLessons, adaSaysAtMostThreeLinesAndNoneIsBroken) {
    for (const int language : {0, 1, 2}) {
        Game game({1280, 720}, language);
        game.game.init();
        const auto heightOf = [](const std::string& text, float width) {
            // Measures the text at a given width. Equal heights at 660 and 2000 mean that nothing
            // was wrapped at 660. Two '|' make three lines, hence the limit of fewer than three.
            return makeTextLabel(vqStringHelper::replaceEnterCodeToLineFeed(text), {}, "", 42, {width, -1})->size().y;
        };
        for (const Row& row : vqGameDataTurorialManager::the())
            if (row.msgType == "npc_popup") {
                const std::string text = game.texts.getString(row.msgId);
                EXPECT_TRUE(std::ranges::count(text, '|') < 3 && heightOf(text, 660) == heightOf(text, 2000)) << text;
            }
    }
}
