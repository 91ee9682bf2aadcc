#pragma once
#include "server/call.h"

namespace server {
std::optional<int64_t> hotTimeEnds(const Call&); // in ms; nothing when none runs
}
