#include "puzzle/flow/report.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/stage_requests.h"
#include "net/px_log.h"
#include "platform/analytics.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/flow/luggage.h"

namespace puzzle {
namespace {
int missing(const Progress& progress, int number) { // of the goals that are shown, from 1
    const Goal goal = progress.shownGoal(number);
    return goal == Goal::None ? 0 : std::max(progress.missing(goal), 0);
}

int required(const Progress& progress, int number) {
    const Goal goal = progress.shownGoal(number);
    return goal == Goal::None ? 0 : progress.required[size_t(goal)];
}

std::string runningEvents() {
    std::string list;
    for (const vqGameEventData& event : player().getGameEventDataList())
        if (event.getGameDataEvent() && event.isRunning())
            list += std::to_string(event.eventIndex) + ";";
    return list;
}
}

int eventOf(const Stage& stage) { return stage.isChallenge ? framework::Challenge::event : -1; }

void logEntry(const Stage& stage, const Luggage& luggage) {
    vqPXLog::the().report({.code = stage.isChallenge ? "Puzzle_StageVEZ_Entered" : "Puzzle_Stage_Entered",
                           .value_str_1 = std::to_string(stage.index),
                           .value_int_2 = player().getStageRetryCount(stage.index),
                           .value_int_3 = player().puzzleCharacter,
                           .value_str_7 = std::to_string(luggage.helps)});
}

void logClear(const Board& board, const Luggage& luggage, int coins) {
    const int watch = !luggage.watch ? 0 : luggage.isWatchFromVideo ? 16 : 8;
    vqPXLog::the().report(
        {.code = board.stage.isChallenge ? "Puzzle_StageVEZ_ClearSuccess" : "Puzzle_Stage_ClearSuccess",
         .value_str_1 = std::to_string(board.stage.index),
         .value_int_2 = board.tally.skillBlasts,
         .value_int_3 = player().puzzleCharacter,
         .value_int_4 = coins,
         .value_int_5 = board.progress.movesUsed,
         .value_int_6 = int(luggage.specials.hiscoring) + 2 * int(luggage.potato) + 4 * int(luggage.drink) + watch,
         .value_str_7 = std::to_string(luggage.helps),
         .value_int_8 = int(board.tally.hammers > 0) + 2 * int(board.tally.buddies > 0)});
}

void logResultEnd(const Board& board, int coins) {
    vqPXLog::the().report({.code = "Puzzle_Stage_ResultEnd",
                           .value_str_1 = std::to_string(board.stage.index),
                           .value_int_2 = player().getStageRetryCount(board.stage.index),
                           .value_int_3 = vqGame::the().stageRequests().buyMoveTurnCount,
                           .value_int_4 = coins});
}

void logFailure(const Board& board) {
    const Progress& progress = board.progress;
    vqPXLog::the().report({.code = board.stage.isChallenge ? "Puzzle_StageVEZ_ClearFail" : "Puzzle_Stage_ClearFail",
                           .value_str_1 = std::to_string(board.stage.index),
                           .value_int_2 = player().getStageRetryCount(board.stage.index),
                           .value_int_3 = missing(progress, 1),
                           .value_int_4 = required(progress, 1),
                           .value_int_5 = missing(progress, 2),
                           .value_int_6 = required(progress, 2),
                           .value_str_7 = runningEvents()});
    if (const framework::ChallengeRun& run = vqGame::the().challenge().run; board.stage.isChallenge)
        vqPXLog::the().report(
            {.code = "Puzzle_VEZ_Clear", .value_int_2 = run.movesLeft(), .value_int_3 = run.points()});
}

void reportEnd(const Board& board, bool isClear, int coins) {
    const Progress& progress = board.progress;
    const Tally& tally = board.tally;
    const auto made = [&](Block special) { return tally.made[size_t(special)]; };
    const auto used = [&](Block special) { return tally.used[size_t(special)]; };
    const std::pair<const char*, int> values[] = {
        {"PuzzleStage", board.stage.index},
        {"Result", isClear},
        {"BlockmoveCount", progress.movesUsed},
        {"BlockmoveBoomCount", tally.brokenThisTurn},
        {"Stagecondition01", missing(progress, 1)},
        {"Stagecondition02", missing(progress, 2)},
        {"RetryCount", vqGame::the().stageRequests().buyMoveTurnCount},
        {"Item1", tally.hammers},
        {"Item2", tally.buddies},
        {"GetStar", 1},
        {"GetCoin", coins},
        {"PuzzleSpecialBlock01", made(Block::RowRocket) + made(Block::ColumnRocket)},
        {"PuzzleSpecialBlock02", made(Block::Popcorn)},
        {"PuzzleSpecialBlock03", made(Block::ShootingStar)},
        {"PuzzleSpecialBlock04", made(Block::MirrorBall)},
        {"PuzzleSpecial", tally.skillBlasts},
        {"PuzzleSpecialBlockUse01", used(Block::RowRocket) + used(Block::ColumnRocket)},
        {"PuzzleSpecialBlockUse02", used(Block::Popcorn)},
        {"PuzzleSpecialBlockUse03", used(Block::ShootingStar)},
        {"PuzzleSpecialBlockUse04", used(Block::MirrorBall)},
        {"PuzzleSpecialUse", used(Block::Helper)},
    };
    std::vector<std::string> texts;
    for (const auto& [name, value] : values) {
        texts.emplace_back(name);
        texts.push_back(std::to_string(value));
    }
    trackEventLog("PuzzleEnd", texts);
}
}
