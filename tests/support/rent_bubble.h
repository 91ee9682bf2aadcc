#pragma once
#include "canvas/pilot.h"
#include "framework/game.h"
#include "town/game_map.h"
#include "town/window_building_reward.h"

inline void tapRentBubble(canvas::Pilot& pilot, int building) { // with the map moved, so that nothing covers it
    vqGameMap& town = *vqGame::the().getCurrentGameMap();
    const vqWindowBuildingReward& bubble = *town.getWindowBuildingReward(building);
    town.centerMap(bubble.position());
    pilot.tap(bubble.toWorld({100, 150}));
}
