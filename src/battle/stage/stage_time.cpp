#include "battle/stage/stage_time.h"
#include "battle/object/field.h"

void vqStageTime::update(float dt) {
    constexpr int minutesOfASecond = 10;
    if (!battle::tick(sinceLastStep, dt, 1))
        return;
    gameMinutes += minutesOfASecond;
    addMinute(minutesOfASecond);
}

void vqStageTime::addMinute(int minutes) {
    minute += minutes;
    const int64_t hours = int64_t(hour) + minute / 60;
    minute %= 60;
    hour = int(hours % 24);
    for (int64_t days = hours / 24 % 7; days > 0; --days)
        nextDay();
}

void vqStageTime::nextDay() {
    if (day >= 0 && day <= 6)
        day = (day + 1) % 7;
}
