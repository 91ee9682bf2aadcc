// The end of what runs for a time. It is told as the seconds until then, and stands at a time of the clock: those that
// pass in a stage or asleep count, too.
#pragma once
#include "canvas/json.h"

class Deadline {
public:
    Deadline() = default; // long past
    Deadline(double secondsFromNow);
    operator double() const; // the seconds until then; below 0 it is past

    canvas::Json makeJsonValue() const { return double(*this); }
    bool initFromJsonValue(const canvas::Json& seconds);

private:
    int64_t m_atMs = 0;
};
