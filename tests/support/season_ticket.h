#pragma once
#include "progress/season_ticket_manager.h"

inline void ownSeasonTicket() {
    canvas::Json tickets = canvas::Json::array();
    tickets.push(canvas::Json().set("table_index", "1").set("shop_index", 901).set("remain_time", 1000));
    vqSeasonTicketManager::the().initList(tickets);
}
