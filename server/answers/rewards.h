// Rows of the sheet of rewards: the server alone credits them.
#pragma once
#include "server/call.h"

namespace server {
void payRewards(Call&, std::span<const int> rewards); // and tells assets and buffs; refuses an index without a row
void tellBuffs(Call&);
}
