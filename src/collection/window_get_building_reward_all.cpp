#include "collection/window_get_building_reward_all.h"
#include "framework/kit/looks.h"
#include "net/requests.h"
#include "net/server_news.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/rewards/window_shop_purchase_result.h"

using namespace canvas;

void vqWindowGetBuildingRewardAll::requestReceiveAll() {
    std::vector<int> ready;
    for (const vqBuildingRewardData& record : player().getBuildRewardDataList())
        if (record.isCanGetReward())
            ready.push_back(record.buildingId);
    g_news.buildingReward = {}; // what came before must not be shown and counted again
    const Json request = net::action("get_reward_all").set("reward_index_list", getJsonArray(ready));
    m_request.send(net::Request::BuildingRewards, request, [this](bool ok) {
        if (ok)
            showRewards();
    });
}

void vqWindowGetBuildingRewardAll::showRewards() {
    constexpr int noProduct = -1;
    auto* result = parent()->add(build<vqWindowShopPurchaseResult>(), z() + 1);
    result->initResult(noProduct, g_news.buildingReward, {}, "shopadd_desc_105");
    result->closeWhenSeen();
    if (const int64_t coins = g_news.buildingReward.getValue(vqGameResourceData::Coin); coins > 0)
        player().getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_BUILDING_COINS, int(coins));
    framework::play(framework::Sound::Gain);
}
