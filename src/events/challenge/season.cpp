#include "events/challenge/season.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/questions.h"
#include "framework/kit/texts.h"
#include "gamedata/quests.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace challenge {
std::string seasonsEnd() {
    const vqGameDataEvent* result =
        vqGameDataEventManager::the().first([](auto& row) { return row.type == "event_challenge_1_r"; });
    const auto left = int64_t(player().getGameEventData(framework::Challenge::event).expireSeconds);
    return vqStringManager::the().format("challenge_season_ends", getSmallTimeString(std::max<int64_t>(left, 0)),
                                         getSmallTimeString(result ? result->eventLimitHour * 3600 : 0));
}

bool refuseAfterSeason(canvas::Node& owner, canvas::Task then) {
    const bool isOver = vqGame::the().challenge().run.isSeasonOver();
    if (isOver)
        framework::tell(owner, textOf("challenge_season_over"), std::move(then));
    return isOver;
}
}
