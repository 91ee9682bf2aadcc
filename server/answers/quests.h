#pragma once
#include "server/call.h"

namespace server {
// Before rewards are paid for "daily_quest", "achievement" or "chapter_clear": refuses them, unless such a goal is
// unpaid.
void bookQuestRewards(Call&, std::string_view desc, const std::vector<int>& rewards);
}
