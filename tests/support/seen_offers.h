#pragma once
#include "framework/game.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "town/game_map.h"

// So that the town doesn't greet the player with the promotion and the shop event. No server hears of it.
inline void markOffersSeen() {
    vqAdWatchData& ads = player().getAdWatchDataRef();
    if (ads.promotionSeeCnt() == 0)
        ads.initFromJsonValue(ads.makeJsonValue().set("promotion_see_cnt", 1));
    player().shopEventSeeCount = std::max(player().shopEventSeeCount, 1);
    if (vqGameMap* town = vqGame::the().getCurrentGameMap())
        town->checkAndReservePopupList();
}
