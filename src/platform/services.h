// Stores, counters and sign-ins of the platform. The desktop has none of them: what would be counted is a line of the
// log at its level of details.
#pragma once
#include "prelude.h"

void trackFunnel(std::string_view step); // how far players get
void trackGameEvent(std::string_view event, std::string_view value1 = "", std::string_view value2 = "", int64_t n = 0);
void trackEventLog(std::string_view event, std::span<const std::string> values);
void analyticsTrackPage(std::string_view scene);
void gcSignIn();                 // the platform's own games account; the answer comes later, if at all
void cancelNotification(int id); // a reminder that waits in the device
