// The server's commands that only change the player or a global.
#pragma once
#include "net/protocol.h"

namespace net {
bool runPlainCommand(Command, const canvas::Json& params); // answers its verdict; an unknown one changes nothing
void takeUserInfo(const canvas::Json& params);
bool hasAll(const canvas::Json& params, std::initializer_list<const char*> keys);
}
