#pragma once
#include "server/call.h"

namespace server {
std::string firstNameOf(UserId); // until he chooses one
}
