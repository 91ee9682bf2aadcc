// A player who knows nothing, and does only what hand and arrows show.
#pragma once
#include "framework/kit/layer_tutorial_popup_window.h"
#include "gamedata/stories.h"
#include "puzzle/flow/lessons/lesson_cover.h"
#include "puzzle/flow/lessons/lesson_hand.h"
#include "support/lessons_arrow.h"
#include "support/stage_table.h"

// Searches depth first and returns the first match, or null. The node itself is not tested, and a
// child is tested before its own children. The pointer stays with the tree and is good only as
// long as the node is.
template<class T> T* findBelow(const canvas::Node& node) {
    for (const auto& child : node.children())
        if (T* found = dynamic_cast<T*>(child.get()); found || (found = findBelow<T>(*child)))
            return found;
    return nullptr;
}

// Only the pilot is held, by reference, and must outlive the pupil. All else is read afresh from
// the running game, so one pupil can go from scene to scene.
struct Pupil {
    canvas::Pilot& pilot;

    static int step() { return vqTutorial::the().getCurrentTutorialIndex(); }
    // A hand that exists but is hidden counts as none.
    static canvas::Node* hand() {
        auto* found = findBelow<puzzle::LessonHand>(*canvas::app::scene());
        return found && found->visible() ? found : nullptr;
    }
    // Looks only at the direct children of the scene's first child, not deeper. The scene must
    // have at least one child.
    static canvas::Node* arrow() {
        const auto top = canvas::app::scene()->children().front()->children();
        const auto found = std::ranges::find_if(top, [](const auto& node) { return isLessonsArrow(*node); });
        return found == top.end() ? nullptr : found->get();
    }
    static canvas::Vec2 at(puzzle::Spot cell) { return vqLayerPuzzle::the().view().places().at(cell); }
    static canvas::Vec2 topOf(puzzle::Spot cell) { // of what lies there: a colleague's head is above his cell
        const bool isColleague = puzzle::Table::board()[cell].block == puzzle::Block::OffWork;
        return vqLayerPuzzle::the().view().places().at(cell.x, cell.y - (isColleague ? 0.85f : 0));
    }

    // Returns the lit cells whose content lies under the text box, such as "6,5 ", and an empty
    // text if all is in view. Missing words or a missing cover give a message instead, so the
    // caller's check fails then too.
    static std::string hiddenByWords() { // of the cells that they speak of
        std::string hidden;
        const auto* words = findBelow<vqLayerTutorialPopupWindow>(*canvas::app::scene());
        const auto* cover = findBelow<puzzle::LessonCover>(*canvas::app::scene());
        if (!words || !cover)
            return "nothing is said";
        const canvas::Vec2 box = words->children().front()->size();
        for (const puzzle::Spot cell : puzzle::Table::board().spots())
            if (!cover->isDark(cell) && canvas::Rect{0, 0, box.x, box.y}.contains(words->toLocal(topOf(cell))))
                hidden += canvas::formatText("%d,%d ", {int(cell.x), int(cell.y)});
        return hidden;
    }

    // False when the row has not come within the given number of steps.
    bool comesTo(int row, int mostSteps = 900) {
        return pilot.until([=] { return step() == row; }, mostSteps);
    }
    void tapAnywhere() { pilot.tap({canvas::app::window().x / 2, 5}); }
    void followArrow() {
        pilot.steps(40);
        ASSERT_TRUE(arrow()) << step();
        pilot.tap(belowArrow(*arrow()));
    }

    void followHand() { // for one step on a board
        using puzzle::Lesson;
        const int row = step();
        pilot.steps(16);
        EXPECT_EQ(hiddenByWords(), "") << row;
        // Copied before the finger moves, since the tap or drag changes the lesson on the board.
        // The hand's place is taken early for the same reason.
        const Lesson move = puzzle::Table::board().lesson;
        const canvas::Vec2 shown = hand() ? hand()->position() : canvas::Vec2{};
        if (!hand())
            tapAnywhere();
        else if (move.phase == Lesson::Drag)
            pilot.drag(shown, at(move.to), 3);
        else
            pilot.tap(shown);
        // The first tap only sets the block firing. Five steps later comes the second tap, at the
        // remembered place, because the hand may be gone by then.
        if (move.phase == Lesson::DoubleTap && !move.allowsItem) {
            EXPECT_TRUE(isFiring(puzzle::Table::board()[move.from].block)) << row;
            pilot.steps(5);
            pilot.tap(shown);
        }
        // The next row alone is not enough: the board must have come to rest, or the next step
        // would act on falling blocks.
        ASSERT_TRUE(pilot.until([=] { return step() != row && puzzle::Table::board().isAtRest(); }, 1200)) << row;
    }
    void learnOnBoard() {
        // Stops on a fatal failure too, since followHand() would return without progress and the
        // lesson would run on for ever.
        while (vqTutorial::isRunning() && !testing::Test::HasFatalFailure())
            followHand();
        pilot.steps(2);
    }
};
