#pragma once
#include "server/call.h"

namespace server {
void tellEvents(Call&);                          // all that run for the player
std::optional<int64_t> hotTimeEnds(const Call&); // in ms; nothing when none runs
}
