/*
 * Loads the tuning values by name and converts between real seconds and the town's time. The
 * config sheet has one setting in each row, so init looks up the row for each key instead of
 * walking through columns. The conversions share the length of a town's hour, which depends on
 * mainDayPerRealSec and the global time scale.
 */
#include "gamedata/config.h"

namespace {
using gamedata::into;
constexpr gamedata::Column<vqGameDataConfig> keys[] = {
    {"check_tick_in_map_min", into<&vqGameDataConfig::checkTickInMapMin>},
    {"check_tick_in_inven_min", into<&vqGameDataConfig::checkTickInInvenMin>},
    {"default_employee_list", into<&vqGameDataConfig::defaultEmployeeList>},
    {"main_day_per_real_sec", into<&vqGameDataConfig::mainDayPerRealSec>},
    {"first_kkm_chance_open_stage", into<&vqGameDataConfig::firstKkmChanceOpenStage>},
    {"init_star", into<&vqGameDataConfig::initStar>},
    {"heart_get_minute", into<&vqGameDataConfig::heartGetMinute>},
    {"max_heart", into<&vqGameDataConfig::maxHeart>},
    {"init_heart", into<&vqGameDataConfig::initHeart>},
    {"init_coin", into<&vqGameDataConfig::initCoin>},
    {"test_charge_coin", into<&vqGameDataConfig::testChargeCoin>},
    {"max_open_stage_for_test", into<&vqGameDataConfig::maxOpenStageForTest>},
    {"max_open_stage_for_real", into<&vqGameDataConfig::maxOpenStageForReal>},
};
}

void vqGameDataConfig::init() {
    initFile(gamedata::sheetFile("config"));
    for (auto& key : keys)
        if (int row = getLineNumberByRowItemName("id", key.name); row >= 0)
            key.read(*this, getSheetData(row, "value"));
    // Emptied first so that a second init doesn't append the hours again. Hours missing from the
    // sheet are skipped, and later ones move up.
    gameHourPerRealSec.clear();
    for (int hour = 0; hour < 24; ++hour)
        if (int row = getLineNumberByRowItemName("id", std::to_string(hour) + "_game_hour_per_real_sec"); row >= 0)
            gameHourPerRealSec.push_back(getSheetDataInt(row, "value"));
}

// The hour makes no difference. A day of 1440 seconds gives 60 an hour, and a scale of 0.5 makes
// it 30. The lower limit of 1 keeps getGameMinuteByRealSec from dividing by zero.
int vqGameDataConfig::getGameHourPerRealSec(int) const {
    return std::max(1, int(g_gameTimeScale * float(mainDayPerRealSec / 24)));
}

int vqGameDataConfig::getGameMinuteByRealSec(float seconds) const {
    return int(seconds * 60 / float(getGameHourPerRealSec()));
}

// Whole-number division drops fractions of a second: at 50 seconds an hour, 30 minutes give 25,
// but 1 minute gives 0.
float vqGameDataConfig::getRealTimeByGameMinute(int hour, int minutes) const {
    return float(minutes * getGameHourPerRealSec(hour) / 60);
}
