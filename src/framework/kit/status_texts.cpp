#include "framework/kit/status_texts.h"
#include "engine/settings.h"
#include "framework/kit/texts.h"
#include "gamedata/config.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/time_actions.h"

std::string getRemainHeartChargeString() {
    const vqGameProgressData& progress = player();
    if (progress.isMaxHearts())
        return textOf("msg_86");
    if (IS_SINGLE_MODE)
        return getSmallTimeString(vqGameDataConfig::the().heartGetMinute * 60 -
                                  std::max(0, progress.lastReceivedHeartTime.getPassSeconds()));
    const double seconds = vqTimeActionManager::the().remainHeartChargeTime;
    return seconds < 0 ? "" : getSmallTimeString(int64_t(seconds)); // while a slow server is asked, nobody knows it
}

std::string getRemainDailyRewardString() {
    const auto seconds = int64_t(vqTimeActionManager::the().remainDailyRewardTime);
    return seconds < 1 ? textOf("msg_161") : getSmallTimeString(seconds);
}

std::string getRemainDailyQuestTimeString() {
    return getSmallTimeString(int64_t(vqTimeActionManager::the().remainDailyQuestTime));
}

std::string getCurrentDateString() {
    const vqDateData date = getHNTimeStamp().dateData;
    return vqStringManager::the().format("msg_138", date.year, date.month, date.day);
}

std::string makeListString(std::span<const int> numbers) {
    std::string list = "[";
    for (const int number : numbers)
        list += std::to_string(number) + ",";
    return list + "]";
}
