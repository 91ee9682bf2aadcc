// What the town's buildings bring in. Each fills up evenly from the moment when it was opened or last emptied.
#include "gamedata/town.h"
#include "server/answers/assets.h"
#include "server/answers/quests.h"
#include "server/feature.h"

namespace server {
namespace {
using Building = vqGameDataBuildReward;

int64_t periodOf(const Building& building) { return std::max(1, building.waitingTime) * int64_t(60'000); }
Json& emptySince(Call& call, const Building& building) { // in ms; null: it isn't open
    return recordOf(call.player.at("buildings"), building.index);
}
bool isOpen(const Call& call, const Building& building) {
    return call.player["buildings"].has(std::to_string(building.index));
}

int countOf(Call& call, const Building& building) {
    const int64_t filling = std::min(call.now - since(emptySince(call, building), call.now), periodOf(building));
    return int(building.value2 * filling / periodOf(building));
}

int64_t timeFor(const Building& building, int count) { // rounded up
    return (count * periodOf(building) + building.value2 - 1) / std::max(1, building.value2);
}

Json recordFor(Call& call, const Building& building) {
    const int count = countOf(call, building);
    const int64_t since = emptySince(call, building).number();
    const bool isFull = count >= building.value2;
    return Json()
        .set("building_id", building.index)
        .set("waiting_time", building.waitingTime)
        .set("current_reward_count", count)
        .set("full_remain_time", isFull ? 0 : call.secondsUntil(since + periodOf(building)))
        .set("next_remain_time", isFull ? -1 : call.secondsUntil(since + timeFor(building, count + 1)));
}

void tellChange(Call& call, const Building& building) {
    call.say(Command::BuildingRewards, Json().set("update_state", Json::array().push(recordFor(call, building))));
}

void give(Call& call, const vqGameResourceData& taken) {
    giveAssets(call, taken);
    countForQuests(call, QUEST_COUNT_BUILDING_COINS, int(taken.getValue(vqGameResourceData::Coin)));
    tellAssets(call);
    call.say(Command::BuildingRewards, // apart: of one entry the game reads one key
             Json().set("received_reward", taken.makeJsonValue()));
}

const Building& openBuilding(Call& call, const char* key) {
    const Building& building = call.params.row(key, vqGameDataBuildRewardManager::the());
    if (!isOpen(call, building))
        throw Refusal{"the building isn't open"};
    return building;
}

// What is on its way to the next piece stays.
vqGameResourceData empty(Call& call, const Building& building) {
    const int count = countOf(call, building);
    Json& since = emptySince(call, building);
    since = count >= building.value2 ? call.now : since.number() + timeFor(building, count);
    vqGameResourceData taken;
    taken.setValue(building.slot, count);
    return taken;
}

void updateState(Call& call) { tellChange(call, openBuilding(call, "building_id")); }

void collect(Call& call) {
    const Building& building = openBuilding(call, "reward_index");
    if (countOf(call, building) == 0)
        throw Refusal{"the building has nothing yet"};
    give(call, empty(call, building));
    tellChange(call, building);
}

// Whatever the game's list claims: what is ready goes by this clock.
void collectAll(Call& call) {
    vqGameResourceData taken;
    Json records = Json::array();
    for (const Building& building : vqGameDataBuildRewardManager::the())
        if (isOpen(call, building)) {
            taken += empty(call, building);
            records.push(recordFor(call, building));
        }
    give(call, taken);
    call.say(Command::BuildingRewards, Json().set("update_state", records));
}

void open(Call& call) {
    const std::string id = call.params.text("map_layer_id");
    const Building* building = vqGameDataBuildRewardManager::the().getGameDataBuildingReward(id);
    if (!building || isOpen(call, *building)) // not every building pays
        return;
    emptySince(call, *building) = call.now;
    tellChange(call, *building);
}

// A game that ends in the middle of a story never announces its building.
bool hasSeen(const Call& call, int story) {
    return story == 0 || call.player["stories"][std::to_string(story)]["isClear"].number() == 1;
}

void tellAll(Call& call) {
    const vqGameDataBuildRewardManager& buildings = vqGameDataBuildRewardManager::the();
    Json records = Json::array();
    for (int order = 0; order < buildings.getCommonGameDataSize(); ++order) {
        const Building& building = *buildings.getCommonGameDataByOrder(order);
        const auto layers = vqGameDataDecoManager::the().getGameDecoDataListByMapLayerId(building.buildingLayerId);
        if (!isOpen(call, building) && !layers.empty() && hasSeen(call, layers.front()->openedEpisode))
            emptySince(call, building) = call.now;
        if (isOpen(call, building))
            records.push(recordFor(call, building));
    }
    call.say(Command::BuildingRewards, Json().set("state", records));
}

const Feature buildings({{Request::BuildingRewards, "update_state", updateState},
                         {Request::BuildingRewards, "get_reward", collect},
                         {Request::BuildingRewards, "get_reward_all", collectAll},
                         {Request::BuildingRewards, "open_bulding", open}},
                        {.atLogin = tellAll});
}
}
