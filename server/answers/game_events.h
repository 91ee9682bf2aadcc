#pragma once
#include "server/call.h"

namespace server {
void tellEvents(Call&);                          // all that run for the player
std::optional<int64_t> hotTimeEnds(const Call&); // in ms; nothing when none runs
// When something ends that a hot time gives to everybody, and that therefore stands still meanwhile. All in ms.
int64_t endWithoutHotTimes(const Call&, int64_t begins, int64_t ends);
}
