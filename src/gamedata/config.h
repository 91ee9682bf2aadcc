// The numbers that the game is tuned with, and the clock of the town.
#pragma once
#include "gamedata/table.h"

inline float g_gameTimeScale = 1; // scripts slow the town's clock down for cutscenes

class vqGameDataConfig : public vqKQSheetManager, public vqSingleton<vqGameDataConfig> {
public:
    void init() override; // what the sheet doesn't name keeps its value

    int getGameHourPerRealSec(int hour = 0) const; // the real seconds of a town's hour; at least 1
    int getGameMinuteByRealSec(float seconds) const;
    float getRealTimeByGameMinute(int hour, int minutes) const;

    float checkTickInMapMin = 10, checkTickInInvenMin = 10; // battle: how often units tire and recover, and how much
    std::vector<int> defaultEmployeeList;
    int mainDayPerRealSec = 1440;                     // how long a day of the town lasts
    int firstKkmChanceOpenStage = 1010;               // from this stage on a full gauge sends out the chance piece
    int initStar = 0, initHeart = 5, initCoin = 1000; // of a new game without a server
    int heartGetMinute = 30, maxHeart = 5;
    int testChargeCoin = 1000; // what the window offers who lacks coins
    int maxOpenStageForTest = 1012, maxOpenStageForReal = 1012;
    std::vector<int> gameHourPerRealSec;
};
