#pragma once
#include "server/call.h"

namespace server {
constexpr int offeredTicket = 901; // the row of the shop that each player gets once, as a gift

void giveTicket(Call&, int shopRow); // for the row's "duration_hour"; one that runs grows longer. Tells all tickets
}
