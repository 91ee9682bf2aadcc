#include "puzzle/flow/challenge_run.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "gamedata/milestones.h"
#include "net/px_log.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/board/blocks.h"

namespace puzzle {
namespace {
double share(int points, int stage, int last) {
    return last > stages::base ? double(points) * (stage - stages::base) / (last - stages::base) : 0;
}
}

int pointsForCombo(int stage, int last, Combo combo) {
    return int(share(combo == Combo::Balls ? 500 : 250, stage, last) + 50);
}

int pointsForClear(int stage, int last, int score, int difficulty, bool isBoosted) {
    constexpr double factors[] = {1, 2, 2.5};
    const double points = (share(score, stage, last) / 5 + 100) * factors[std::clamp(difficulty, 0, 2)];
    return int(isBoosted ? points + points / 5 : points);
}

void saveRun(const framework::Challenge& run) {
    forgetSavedRun();
    if (run.challengeTurnPool >= 1) {
        player().challengeCurrentTurn = run.challengeTurnPool;
        player().challengeCurrentScore = run.challengeScore;
        player().challengeCurrentLevel = run.challengeStage;
    }
    vqSave::the().saveGame(false);
}

void saveRunAfterWin() {
    const framework::Challenge& run = vqGame::the().challenge();
    forgetSavedRun();
    player().challengeCurrentTurn = run.challengeTurnPool;
    player().challengeCurrentScore = run.challengeScore;
    vqSave::the().saveGame(false);
    vqPXLog::the().report(
        {.code = "Puzzle_VEZ_MidClear", .value_int_2 = run.challengeTurnPool, .value_int_3 = run.challengeScore});
}

void endChallengeRun() {
    player().getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_CHALLENGE_CLEAR);
    forgetSavedRun();
}

void forgetSavedRun() {
    vqGameProgressData& progress = player();
    progress.challengeCurrentTurn = progress.challengeCurrentScore = progress.challengeCurrentLevel = 0;
}
}
