// Single values of the account, and what is only told.
#include "gamedata/milestones.h"
#include "gamedata/units.h"
#include "server/answers/tickets.h"
#include "server/feature.h"

namespace server {
namespace {
void keepSetting(Call& call) {
    const Fields& params = call.params;
    bool isKnown = false;
    const auto keep = [&](const char* member, const char* key, auto read) {
        if (!params.has(key))
            return;
        call.player.at(member).set(key, std::invoke(read, params, key));
        isKnown = true;
    };
    keep("account", "portrait", [](const Fields& fields, const char* key) { // others see it in the ranking
        const vqGameDataUnit& unit = fields.row(key, vqGameDataUnitManager::the());
        return unit.profileSelectable ? unit.index : throw Refusal{"that is no player's face"};
    });
    keep("account", "puzzle_character", &Fields::number);
    keep("account", "shop_event_see_cnt", &Fields::amount);
    keep("device", "lang", &Fields::amount);
    keep("device", "use_push", &Fields::flag);
    keep("device", "vendor_id", &Fields::number);
    keep("device", "push_token", &Fields::text);
    if (!isKnown)
        throw Refusal{"unknown setting"};
    if (params.has("portrait")) // the window that chooses it waits for this
        call.say(Command::UserInfo, Json().set("portrait", params.amount("portrait")));
}

void keepOffersMade(Call& call) {
    Json& bits = call.player.at("account").at("game_event_for_reward");
    const int64_t before = std::stoll(bits.text()), told = call.params.longAmount("game_event");
    bits = std::to_string(before | told);
    if (told & ~before & once::TicketOffer)
        giveTicket(call, offeredTicket);
}

const Feature settings({{Request::UserSetting, anyAction, keepSetting},
                        {Request::GameEventReward, "update", keepOffersMade},
                        {Request::Shop, "log", sayNothing},
                        {Request::ConnectionLog, anyAction, sayNothing},
                        {Request::RewardsByType, anyAction, sayNothing}}); // other requests pay and take for these
}
}
