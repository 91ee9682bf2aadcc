// Ends the connection for good at each request of each deed that pays, takes, gives or counts, lets a server or a hotel
// answer nonsense, and does it on two devices. After the next start the player has all that the deed brings, or all
// that he had.
#pragma once
#include "prelude.h"

namespace whole_run {
// Prints a row for each deed. An empty name means all of them.
bool surviveCuts(const std::string& folder, std::string_view deed);
}
