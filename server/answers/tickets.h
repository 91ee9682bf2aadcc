#pragma once
#include "server/call.h"

namespace server {
constexpr int offeredTicket = 901; // the row of the shop that each player gets once, as a gift

// Its days follow those of the ticket that runs: the two become one, of the longer kind. Tells all tickets.
void giveTicket(Call&, int shopRow);
}
