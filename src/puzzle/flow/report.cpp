#include "puzzle/flow/report.h"
#include "framework/game.h"
#include "framework/stage_requests.h"
#include "platform/analytics.h"
#include "puzzle/board/board.h"

namespace puzzle {
void reportEnd(const Board& board, bool isClear) {
    const Progress& progress = board.progress;
    const Tally& tally = board.tally;
    const auto missing = [&](int number) {
        const Goal goal = progress.shownGoal(number);
        return goal == Goal::None ? 0 : std::max(progress.missing(goal), 0);
    };
    const std::pair<const char*, int> values[] = {
        {"PuzzleStage", board.stage.index},
        {"Result", isClear},
        {"BlockmoveCount", progress.movesUsed},
        {"BlockmoveBoomCount", tally.brokenThisTurn},
        {"Stagecondition01", missing(1)},
        {"Stagecondition02", missing(2)},
        {"RetryCount", vqGame::the().stageRequests().buyMoveTurnCount},
        {"Item1", tally.hammers},
        {"Item2", tally.buddies},
        {"GetStar", 1},
        {"GetCoin", 50}, // of every stage
        {"PuzzleSpecialBlock01", tally.made[0] + tally.made[1]},
        {"PuzzleSpecialBlock02", tally.made[2]},
        {"PuzzleSpecialBlock03", tally.made[3]},
        {"PuzzleSpecialBlock04", tally.made[4]},
        {"PuzzleSpecial", tally.skillBlasts},
        {"PuzzleSpecialBlockUse01", tally.used[0] + tally.used[1]},
        {"PuzzleSpecialBlockUse02", tally.used[2]},
        {"PuzzleSpecialBlockUse03", tally.used[3]},
        {"PuzzleSpecialBlockUse04", tally.used[4]},
        {"PuzzleSpecialUse", tally.usedHelpers},
    };
    std::vector<std::string> texts;
    for (const auto& [name, value] : values) {
        texts.emplace_back(name);
        texts.push_back(std::to_string(value));
    }
    trackEventLog("PuzzleEnd", texts);
}
}
