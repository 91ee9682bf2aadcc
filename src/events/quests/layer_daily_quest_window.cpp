#include "events/quests/layer_daily_quest_window.h"
#include "events/quests/layer_daily_quest.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include <numeric>

using namespace canvas;

namespace {
enum Rank { Claimable, Unfinished, Claimed };

Rank rankOf(int slot) {
    const vqDailyQuestDataProgress& state = player().dailyQuestProgress[size_t(slot)];
    return !state.isCompleted() ? Unfinished : state.isReceivedReward ? Claimed : Claimable;
}
}

void vqLayerDailyQuestList::initlayer() {
    std::array<int, vqGameProgressData::dailyQuests> slots;
    std::iota(slots.begin(), slots.end(), 0);
    std::ranges::stable_sort(slots, {}, rankOf);
    deal(slots, &vqLayerDailyQuest::initLayer);
}

void vqLayerDailyQuestWindow::initLayer() {
    m_tray = add(build<events::QuestTray>());
    updateLayer();
}

void vqLayerDailyQuestWindow::updateLayer() { m_tray->renew<vqLayerDailyQuestList>()->initlayer(); }
