// How rewards reach the player. With a server it pays them; without one the device does, in creditOnDevice() alone.
// Whoever grants something takes its price or sets its mark FIRST: both are then saved, or sent, in one go.
#pragma once
#include "gamedata/assets.h"

namespace shop {

using Rewards = std::span<const int>; // rows of the table of rewards

// Buffs run on the server's clock, so offline there are none, and the cells that start one are worth nothing: what
// sells them is refused, and none is shown as gained.
bool canBeHad(int reward);
bool canAllBeHad(Rewards rewards);
std::vector<int> thoseToBeHad(Rewards rewards);

// Credits assets, items and outfits, and saves the game with all that changed before, also during a lesson.
// False: it could not be saved.
bool creditOnDevice(Rewards rewards, const vqGameResourceData& plain = {});

struct Goal {         // one that pays once, whatever other device claims it too
    const char* kind; // "inventory": a slot of the day's quests; "chapter"
    int number;
};
// Asks the server for them, or credits them here. `desc` tells the server what they are for.
void claimRewards(Rewards rewards, std::string_view desc, std::optional<Goal> goal = {});

void putOn(int character, const std::string& skin); // here, in the town, and for good
}
