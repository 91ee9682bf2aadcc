#pragma once
#include "server/call.h"

namespace server {
bool isLeaving(const Call&); // the player asked for the end of his account, and may still take that back
void askToStay(Call&);       // in place of all that a login tells
void removeWhoLeft(Call&);   // whose time is up
}
