#pragma once
#include "prelude.h"

namespace server {
class Desk;

// Listens on this machine from now until the process ends, and hands what is posted to the desk. Answers the address.
// Port 0 is any free one; one that is in use throws std::runtime_error.
std::string openDoor(Desk&, int port);
}
