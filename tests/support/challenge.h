#pragma once
#include "framework/challenge.h"
#include "framework/game.h"
#include "progress/game_progress.h"
#include "progress/save.h"

// A season runs, and the player is in the middle of a run.
inline framework::ChallengeRun& haveRun(int stage, int movesLeft, int points = 0) {
    player().gameEventDataList = {{.eventIndex = framework::Challenge::event, .expireSeconds = 100'000}};
    framework::ChallengeRun& run = vqGame::the().challenge().run;
    run.start(run.Free);
    run.changeStage(stage);
    run.addPoints(points);
    while (run.movesLeft() > movesLeft)
        run.makeMove();
    return run;
}
