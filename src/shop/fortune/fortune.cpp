#include "shop/fortune/fortune.h"
#include "engine/settings.h"
#include "gamedata/shop.h"
#include "net/protocol.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/rewards/grants.h"

namespace shop {
namespace {
const vqGameDataDailyRewardManager& signs() { return vqGameDataDailyRewardManager::the(); }
}

std::vector<int> ordersOutOfPlay(int sign) {
    std::vector<int> orders = player().getReceivedDailyRewardOrder(sign);
    if (const vqGameDataDailyReward* row = signs().getCommonGameDataByIndex(sign))
        for (const vqDailyRewardRewardData& card : row->rewards)
            if (!canBeHad(card.rewardIndex))
                orders.push_back(card.order);
    return orders;
}

std::optional<Fortune> drawFortune(int sign) {
    const int order = signs().getDailyRewardRewardOrder(sign, ordersOutOfPlay(sign));
    const int reward = signs().getGameDataDailyReward(sign, order).rewardIndex;
    return reward < 0 ? std::nullopt : std::optional(Fortune{sign, order, reward});
}

void recordFortune(const Fortune& fortune) {
    player().addReceivedDailyReward(fortune.sign, fortune.order, true); // a server's answer has brought it already
    player().getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_FORTUNE_DRAWN);
    if (IS_SINGLE_MODE)
        creditOnDevice({&fortune.reward, 1});
}

bool hasDrawnToday() { return player().getCurrentDailyRewardData().dailyRewardIndex >= 0; }

int todaysFortune() {
    const vqReceivedDailyRewardData today = player().getCurrentDailyRewardData();
    return signs().getGameDataDailyReward(today.dailyRewardIndex, today.receivedRewardOrder).rewardIndex;
}

void renewFortune() {
    player().currentDailyReward = {};
    for (const vqGameDataDailyReward& sign : signs())
        if (!sign.hasCardLeft(ordersOutOfPlay(sign.index)))
            std::erase_if(player().receivedDailyRewardList,
                          [&](const auto& received) { return received.dailyRewardIndex == sign.index; });
}

int localResetHour() { return (net::DAILY_REWARD_RESET_GMT_HOUR + getGMTOFF() / 3600 + 24) % 24; }
}
