#include "app/solver.h"
#include "battle/stage/stage_progress_defense.h"
#include "devtools/battle_player.h"
#include "framework/tutorial.h"
#include "puzzle/flow/stage_flow.h"
#include "puzzle/view/board_view.h"
#include "puzzle/view/layer_puzzle.h"
#include "puzzle/view/skills/skill_corner.h"

namespace app {
using canvas::Pilot;
using canvas::Vec2;
using namespace puzzle;

namespace {
constexpr int stepsOfSwipe = 3, stepsBetweenTaps = 5;
constexpr int mostIdleTries = 30, stepsOfIdleTry = 20; // a shuffle is waited for; a window over the board is not

StageFlow* runningFlow() {
    vqLayerPuzzle* layer = vqLayerPuzzle::ifAny();
    StageFlow* flow = layer && layer->running() ? layer->flow() : nullptr;
    return flow && flow->hasBegun() ? flow : nullptr;
}

bool isBattleOn() {
    const vqStageProgressDefense* rules = vqStageProgressDefense::ifAny();
    return rules && !rules->isStopStageMode() && !rules->isEndStage();
}

Board& board() { return vqLayerPuzzle::the().board(); }

bool isFingersTurn() {
    if (vqTutorial::isRunning())
        return board().isAtRest() && board().lesson.phase != Lesson::Done;
    return board().isTurnOver() && board().progress.movesLeft > 0 && !board().progress.isClear();
}

void makeWithFinger(Pilot& pilot, Move move) {
    const Places& places = vqLayerPuzzle::the().view().places();
    const Vec2 from = places.at(move.from);
    if (move.kind == Move::Skill)
        pilot.tap(SkillCorner::onCharacter(places));
    else if (move.from != move.to)
        pilot.drag(from, places.at(move.to), stepsOfSwipe);
    else {
        const bool isTappedAlready = board().finger.lastTap == move.from;
        pilot.tap(from);
        if (move.kind == Move::Finger && !isTappedAlready) {
            pilot.steps(stepsBetweenTaps);
            pilot.tap(from);
        }
    }
}

void followLesson(Pilot& pilot) {
    const Lesson shown = board().lesson;
    if (shown.phase == Lesson::Drag)
        makeWithFinger(pilot, {shown.from, shown.to});
    else if (shown.phase == Lesson::DoubleTap)
        makeWithFinger(pilot, {shown.from, shown.from, shown.allowsItem ? Move::Hammer : Move::Finger});
    else
        pilot.tap(runningFlow()->guide().handsPlace().value_or(Vec2{canvas::app::window().x / 2, 5}));
}
}

Solved solve(Pilot& pilot, const canvas::Task& look, int sight) {
    pilot.steps(1); // moves that were just bought arrive
    if (!pilot.until([] { return runningFlow() || isBattleOn(); }))
        return Solved::Stuck;
    if (isBattleOn())
        return devtools::playBattle(pilot, {}, look) ? Solved::Cleared : Solved::Lost;
    const auto isDecided = [] { return !runningFlow() || !runningFlow()->verdict().isOpen(); };
    const auto standing = [] {
        return std::pair(board().progress.movesUsed, vqTutorial::the().getCurrentTutorialIndex());
    };
    Chance guesses{uint64_t(canvas::app::nowMs())}; // of its own: to watch a game must not change it
    for (int idle = 0; idle < mostIdleTries;) {
        if (!pilot.until([&] { return isDecided() || isFingersTurn(); }) || !runningFlow())
            break;
        if (isDecided())
            return runningFlow()->verdict().isClear() ? Solved::Cleared : Solved::Lost;
        const auto before = standing();
        if (look)
            look();
        if (!runningFlow())
            break;
        if (vqTutorial::isRunning())
            followLesson(pilot);
        else if (const std::optional<Move> move = bestMove(board(), guesses, sight))
            makeWithFinger(pilot, *move);
        const bool hasMoved = pilot.until([&] { return isDecided() || standing() != before; }, stepsOfIdleTry);
        idle = hasMoved ? 0 : idle + 1;
        pilot.steps(stepsBetweenTaps);
    }
    return Solved::Stuck;
}
}
