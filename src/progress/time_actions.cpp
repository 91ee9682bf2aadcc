#include "progress/time_actions.h"
#include "engine/lib.h"
#include "engine/settings.h"
#include "gamedata/config.h"
#include "net/network.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/fortune/fortune.h"

namespace {
void ask(const char* what) {
    if (!IS_SINGLE_MODE)
        vqNetwork::the().connect(net::Request::ServerCheck, net::action(what));
}

constexpr int64_t day = 24 * 3600;
int64_t clockOfDays() { return vqLib::getTimeSec() + day - net::DAILY_REWARD_RESET_GMT_HOUR * 3600; }

// A clock that is set back begins no day, but the next one does. Answers the seconds until then.
int64_t followOfflineDay() {
    const int64_t today = daysSince1970();
    if (today > std::exchange(player().offlineDay, today)) {
        player().getAdWatchDataRef().beginDay();
        shop::renewFortune();
    }
    return day - clockOfDays() % day;
}
}

int daysSince1970() { return int(clockOfDays() / day); }

void vqTimeActionManager::init() {
    serverHeartCheck();
    ask("check_daily_reward");
    remainDailyRewardTime = -1;
    serverDailyQuestCheck();
}

void vqTimeActionManager::serverHeartCheck() {
    ask("check_hearts");
    m_heartPatience = secondsForAnAnswer;
    remainHeartChargeTime = -1;
}

void vqTimeActionManager::serverDailyQuestCheck() {
    ask("check_daily_quest");
    remainDailyQuestTime = -1;
}

void vqTimeActionManager::askForBuilding(int building) {
    vqNetwork::the().connect(net::Request::BuildingRewards, net::action("update_state").set("building_id", building));
}

void vqTimeActionManager::heartCheckAnswered(float nextCheck) {
    m_heartPatience = 0;
    remainHeartChargeTime = nextCheck;
}

void vqTimeActionManager::update(float dt) {
    if (std::exchange(g_requireInitTimeActionManager, false)) {
        for (const vqBuildingRewardData& building : player().getBuildRewardDataList())
            askForBuilding(building.buildingId);
        return init();
    }
    checkDailyReset(dt);
    checkHeartCharge(dt);
    if (remainDailyQuestTime >= 0 && (remainDailyQuestTime -= dt) <= 0)
        serverDailyQuestCheck();
    for (auto& building : player().getBuildRewardDataListRef())
        building.update(dt);
}

void vqTimeActionManager::checkDailyReset(float dt) {
    if (!IS_SINGLE_MODE) {
        if (remainDailyRewardTime >= 0)
            remainDailyRewardTime -= dt;
        return;
    }
    const int64_t untilTomorrow = followOfflineDay();
    remainDailyRewardTime = shop::hasDrawnToday() ? double(untilTomorrow) : -1;
    auto& reset = player().lastDailyResetTime;
    if (int passed = reset.getPassSecondsAfterUTC0(); passed == -1 || passed >= day)
        reset = getHNTimeStamp();
}

void vqTimeActionManager::checkHeartCharge(float dt) {
    auto& progress = player();
    if (!IS_SINGLE_MODE) {
        m_heartPatience = std::max(m_heartPatience - dt, 0.f);
        if (progress.isMaxHearts())
            return;
        if (remainHeartChargeTime >= 0 && (remainHeartChargeTime -= dt) > 0)
            return;
        if (m_heartPatience == 0)
            serverHeartCheck();
        return;
    }
    int interval = vqGameDataConfig::the().heartGetMinute * 60,
        passed = progress.lastReceivedHeartTime.getPassSeconds();
    bool waits = !progress.isMaxHearts() && passed >= 0 && passed < interval;
    if (waits)
        return;
    if (!progress.isMaxHearts() && passed > 0 && interval > 0) {
        auto missing = g_limits.maxHearts - progress.asset.getValue(vqGameResourceData::Heart);
        progress.addHearts(int(std::clamp<int64_t>(missing, 0, passed / interval)), false);
    }
    progress.lastReceivedHeartTime = getHNTimeStamp(); // also after a clock that was set back
}
