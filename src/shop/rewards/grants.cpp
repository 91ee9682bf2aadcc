#include "shop/rewards/grants.h"
#include "engine/settings.h"
#include "framework/game.h"
#include "gamedata/rewards.h"
#include "gamedata/shop.h"
#include "net/network.h"
#include "net/requests.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "town/game_map.h"

namespace shop {
namespace {
const vqGameDataReward* rowOf(int reward) { return vqGameDataRewardManager::the().getCommonGameDataByIndex(reward); }

void creditOutfit(const vqGameDataReward& row) { // it is owned when one of the offers that sell it was bought
    const int character = row.value2;
    const auto offers = vqGameDataShopManager::the().getGameDataShopListByCharacterSkin(character, row.value1);
    if (!row.value1.empty() && !offers.empty() && !player().isPurchasedSkin(character, row.value1))
        player().setPurchasedShopItem(offers.front()->index, false);
}
}

bool canBeHad(int reward) {
    const vqGameDataReward* row = rowOf(reward);
    return !IS_SINGLE_MODE || !row || !row->needsServer();
}

bool canAllBeHad(Rewards rewards) { return std::ranges::all_of(rewards, canBeHad); }

std::vector<int> thoseToBeHad(Rewards rewards) {
    std::vector<int> those;
    std::ranges::copy_if(rewards, std::back_inserter(those), canBeHad);
    return those;
}

bool creditOnDevice(Rewards rewards, const vqGameResourceData& plain) {
    vqSave& save = vqSave::the();
    save.addAsset(plain);
    save.addAsset(vqGameDataRewardManager::the().getRewardAsset(thoseToBeHad(rewards)));
    for (int reward : rewards)
        if (const vqGameDataReward* row = rowOf(reward); row && row->kind == vqGameDataReward::Skin)
            creditOutfit(*row);
    return save.saveGame(true);
}

void claimRewards(Rewards rewards, std::string_view desc, std::optional<Goal> goal) {
    if (IS_SINGLE_MODE) {
        creditOnDevice(rewards);
        return;
    }
    const canvas::Json list = getJsonArray(std::vector(rewards.begin(), rewards.end()));
    canvas::Json request = net::action("get_reward").set("reward_list", list).set("desc", desc);
    if (goal)
        request.set(goal->kind, goal->number);
    vqNetwork::the().connect(net::Request::Rewards, request);
}

void putOn(int character, const std::string& skin) {
    player().setCharacterSkin(character, skin);
    netSendCharacterSkin(character, skin);
    if (vqGameMap* town = vqGame::the().getCurrentGameMap())
        town->updateMapUnitSkin();
    if (IS_SINGLE_MODE)
        vqSave::the().saveGame(true);
}
}
