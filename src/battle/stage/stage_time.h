#pragma once
#include "prelude.h"

// The office clock of a battle: ten minutes for each real second, all at once.
struct vqStageTime {
    static constexpr float realSecondsOfAMinute = 0.1f;

    int day = 0, hour = 0, minute = 0; // day 0 is Sunday
    int gameMinutes = 0;               // since the start
    float sinceLastStep = 0;

    void update(float dt);
    void addMinute(int minutes); // on the dial only
    void nextDay();
    bool isWorkHour() const { return hour >= 9 && hour <= 17; } // spare
    bool isHoliday() const { return day == 0 || day == 6; }     // spare
};
