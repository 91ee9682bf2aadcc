#pragma once
#include "server/call.h"

namespace server {
constexpr int challengeOpensAt = 1052; // a stage
// Adds the running season or the closed one's result, never both, and tells the player's last final rank.
void listChallenge(Call&, Json& events);
}
