#pragma once
#include "server/call.h"

namespace server {
// Before rewards are paid for "daily_quest" or "achievement": refuses them, unless one that gives just these is unpaid.
void bookQuestRewards(Call&, std::string_view desc, const std::vector<int>& rewards);
}
