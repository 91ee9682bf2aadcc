#pragma once
#include "gamedata/quest_count.h"
#include "server/call.h"

namespace server {
// For what the game counts only when it hears the answer, which a killed one never does. It counts once: of two reports
// the higher number holds.
void countForQuests(Call&, QuestCount kind, int amount);

// Before rewards are paid for "daily_quest", "achievement" or "chapter_clear": refuses them, unless such a goal is
// unpaid.
void bookQuestRewards(Call&, std::string_view desc, const std::vector<int>& rewards);
}
