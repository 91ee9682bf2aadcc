#pragma once
#include "server/call.h"

namespace server {
// Into the player's box, one a day, with a key of the text table as its words; the town's post then shows a mark.
void sendGiftOfDay(Call&, const char* message, const std::vector<int>& rewards);
}
