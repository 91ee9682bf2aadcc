// A stage that the connection ended had no use of what was paid for it a moment before.
#pragma once
#include "net/outbox.h"

namespace net {
constexpr std::string_view itemUsed = "use_item", movesBought = "move_turn"; // reasons of prices that a stage takes

// Give back what a stage took, of whose end the list knows nothing. One that is in the list already isn't made again.
std::vector<KeptRequest> refundsFor(const std::vector<KeptRequest>& unanswered);
}
