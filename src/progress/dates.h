// Real time, measured against the server's clock where there is one, so that a changed device clock moves no timer.
#pragma once
#include "canvas/json.h"

struct vqDateData {
    int year = -1; // -1: not set
    int month = -1, yday = -1, day = -1, hour = -1, minute = -1;
    float sec = -1;

    void addSeconds(int seconds);                       // not below 0; yday stays
    int getSecondsGap(const vqDateData& earlier) const; // spare; a year counts 365 days; -1 when one is not set
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
};

struct vqHNTimeStamp {               // a moment
    int64_t serverTimeStamp = -1;    // the server's clock at that login, in ms; below 0: not set
    int64_t clientPassMilliSec = -1; // how long after that login
    vqDateData dateData;             // the day of that login

    int getPassSeconds() const;          // from then to now, -1 when not set
    int getPassSecondsAfterUTC0() const; // from the beginning of its day to this login, -1 when not known
    vqDateData getRealDateData() const;  // spare; of the moment itself
    canvas::Json makeJsonValue() const;
    bool initFromJsonValue(const canvas::Json&);
};

void initHNDateData(int64_t serverMs, std::string_view dateText); // at the login; without a server the device's clock
vqHNTimeStamp getHNTimeStamp();                                   // now
std::optional<vqDateData> getCurrentDateByString(std::string_view text); // null: fewer than seven numbers
int getGMTOFF();                                                         // this device, in seconds east of UTC
vqDateData getUTCDayToLocalDay(const vqDateData& utc);
bool isLeafYear(int year);                      // it has a 29th of February
int getDayOfWeek(int year, int month, int day); // 0: Sunday
int getDayOfMonth(int year, int month);         // how many the month has
std::string getTitleDayOfTheWeek(int day);      // 0: Sunday
