// Season tickets. A player's "tickets" stay by their row of the shop, also when they have ended.
#include "server/answers/tickets.h"
#include "gamedata/shop.h"
#include "server/feature.h"

namespace server {
namespace {
void tellTickets(Call& call) {
    Json living = Json::array();
    bool oneEnded = false;
    for (const auto& [row, ends] : call.player["tickets"].members())
        if (ends.number() <= call.now)
            oneEnded = true;
        else
            living.push(Json()
                            .set("table_index", row)
                            .set("shop_index", std::stoi(row))
                            .set("remain_time", call.secondsUntil(ends.number())));
    call.say(Command::SeasonTickets, Json().set("data_list", living).set("is_exist_deleted_ticket_in_list", oneEnded));
}

const Feature tickets({{Request::ServerCheck, "check_season_ticket", tellTickets}}, {.atLogin = tellTickets});
}

void giveTicket(Call& call, int shopRow) {
    const vqGameDataShop* row = vqGameDataShopManager::the().getCommonGameDataByIndex(shopRow);
    if (!row)
        throw Refusal{"there is no ticket " + std::to_string(shopRow)};
    Json& ends = recordOf(call.player.at("tickets"), shopRow);
    ends = std::max(ends.number(), call.now) + row->durationHour * msPerHour;
    tellTickets(call);
}
}
