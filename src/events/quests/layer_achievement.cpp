#include "events/quests/layer_achievement.h"
#include "engine/logger.h"
#include "events/quests/window_daily_quest.h"
#include "gamedata/quests.h"
#include "net/network.h"
#include "net/server_news.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "shop/rewards/window_reward.h"

using namespace canvas;

const vqGameDataQuest* questOfAchievement(int achievement) {
    const auto* row = vqGameDataAchievementManager::the().getCommonGameDataByIndex(achievement);
    return row ? vqGameDataQuestManager::the().getCommonGameDataByIndex(row->questIndex) : nullptr;
}

void vqLayerAchievement::initLayer(int achievement) {
    m_achievement = achievement;
    const vqGameDataQuest* quest = questOfAchievement(achievement);
    if (!quest)
        return;
    const int progress = quest->getAchievementProgress();
    const bool isCompleted = progress >= quest->value1;
    layBoard("ui/Board_N_H01.png", isCompleted);
    layQuest(*quest, {progress, isCompleted, player().isReceivedRewardAchievement(achievement)}, achievement);
}

void vqLayerAchievement::updateLayer() {
    widgets.clear();
    clear();
    initLayer(m_achievement);
}

void vqLayerAchievement::menuCallback(int button) {
    vqLogger::the().log(vqLogger::Debug, "vqLayerAchievement::menuCallback click=%d", button);
    getReward();
}

void vqLayerAchievement::getReward() {
    const vqGameDataQuest* quest = questOfAchievement(m_achievement);
    Node* town = g_windowDailyQuest ? g_windowDailyQuest->parent() : nullptr;
    if (!quest || !town || player().isReceivedRewardAchievement(m_achievement))
        return;
    player().setReceiveRewardAchievement(m_achievement, true);
    player().sendAchievementDataToServer();
    town->add(build<vqWindowReward>(), g_windowDailyQuest->z() + 1)
        ->initWindow(quest->rewardIndexList, true, "achievement");
    vqNetwork::the().connect(net::Request::RewardsByType,
                             Json().set("type", "achievement").set("achievement_index", m_achievement));
    ++g_news.questChanges;
}
