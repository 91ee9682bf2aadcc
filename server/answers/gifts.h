#pragma once
#include "server/call.h"

namespace server {
// Keys of a player's box, above those of his levels: add the number of the day or season.
constexpr int giftOfDay = 1'000'000, giftOfSeason = 2'000'000;

// The message is a key of the text table. The town's post then shows a mark.
void sendGift(Call&, int key, const char* message, const std::vector<int>& rewards);
}
