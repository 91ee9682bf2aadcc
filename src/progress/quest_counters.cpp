/*
 * Counts what the player did, by kind, in two arrays: today's numbers and those of ever. Additions
 * go to both and mark them as changed; addQuestCount also has the game saved. Some kinds aren't
 * taken from the arrays but worked out from the player's progress when asked. A quest of the day
 * finds its goal through two tables, from its own index to the daily row and from there to the
 * quest.
 */
#include "progress/quest_counters.h"
#include "gamedata/collection.h"
#include "gamedata/quests.h"
#include "gamedata/stories.h"
#include "gamedata/town.h"
#include "progress/game_progress.h"
#include "progress/json_fields.h"
#include "progress/save.h"
#include "progress/save_after_step.h"

namespace {
// Guards the index into both arrays: 0 to 127 pass, -1 and 128 don't.
bool counted(int kind) { return kind >= 0 && kind < vqDailyQuestStaticsData::size; }

int clearedStoryCount() { // asked twice a second in the town, so without making the list
    return int(std::ranges::count_if(player().storyClearDataMap, [](auto& story) {
        // A cleared story whose row is no longer in the table isn't counted.
        return story.second.isClear && vqGameDataStoryManager::the().getCommonGameDataByIndex(story.first);
    }));
}

canvas::Json list(const auto& counts) {
    auto json = canvas::Json::array();
    for (int count : counts)
        json.push(count);
    return json;
}
}

void vqDailyQuestStaticsData::addQuestCount(int kind, int amount) {
    addUnsaved(kind, amount);
    // addUnsaved has checked the kind for itself; this check keeps an uncounted one from causing a
    // save.
    if (counted(kind))
        progress::saveAfterStep();
}

void vqDailyQuestStaticsData::addUnsaved(int kind, int amount) {
    if (!counted(kind))
        return;
    m_today[kind] += amount;
    m_ever[kind] += amount;
    m_changed = true;
}

void vqDailyQuestStaticsData::setQuestCount(int kind, int count) {
    if (!counted(kind))
        return;
    m_today[kind] = m_ever[kind] = count;
    m_changed = true;
}

int vqDailyQuestStaticsData::getQuestCount(int kind) const {
    if (kind == QUEST_COUNT_DAILY_QUESTS_CLEARED)
        return player().getClearedDailyQuestCount();
    return counted(kind) ? m_today[kind] : 0;
}

int vqDailyQuestStaticsData::getAchievementCount(int kind) const {
    // These kinds are answered before the range check below, so the arrays are not consulted for
    // them. At stages::first the number of cleared stages is 0.
    auto& progress = player();
    switch (kind) {
    case ACHIEVEMENT_COUNT_CONNECT_DAYS: return progress.continuousConnect;
    case ACHIEVEMENT_COUNT_STAGES_CLEARED: return progress.currentStage - stages::first;
    case ACHIEVEMENT_COUNT_STORIES_CLEARED: return clearedStoryCount();
    case ACHIEVEMENT_COUNT_NPCS_OPENED: return progress.getOpendNpcCount();
    case ACHIEVEMENT_COUNT_BUILDINGS_OPENED: return vqGameDataDecoManager::the().getOpenedBuildingCount();
    case ACHIEVEMENT_COUNT_DECOS_OPENED: return progress.getOpenedDecoCount();
    case ACHIEVEMENT_COUNT_WEBTOONS_OPENED:
        return int(vqGameDataCollectionManager::the().openedWebtoonLoadingIdList().size());
    case ACHIEVEMENT_COUNT_SKINS_PURCHASED: return progress.getPurchasedSkinCount();
    case QUEST_COUNT_DAILY_QUESTS_CLEARED: return progress.getClearedDailyQuestCount();
    }
    return counted(kind) ? m_ever[kind] : 0;
}

// Leaves m_changed as it is.
void vqDailyQuestStaticsData::init() {
    m_today.fill(0);
    m_ever.fill(0);
}

// The place in the list is the kind, with no names beside it, so renumbering the kinds would give
// old saves another meaning.
canvas::Json vqDailyQuestStaticsData::makeJsonValueForQuest() const { return list(m_today); }
canvas::Json vqDailyQuestStaticsData::makeJsonValueForAchievement() const { return list(m_ever); }
bool vqDailyQuestStaticsData::initFromJsonValueForQuest(const canvas::Json& json) { return read(m_today, json); }
bool vqDailyQuestStaticsData::initFromJsonValueForAchievement(const canvas::Json& json) { return read(m_ever, json); }

bool vqDailyQuestStaticsData::read(Counts& counts, const canvas::Json& json) {
    // init() empties both arrays, not just the one passed in, so an empty text read second also
    // wipes what the first call filled.
    if (json.isText() && json.text().empty()) {
        init();
        return true;
    }
    auto items = json.items();
    // Checked before anything is written, so a refused list leaves the old counts whole: 127 items
    // are refused, and of 130 the last two are ignored.
    if (items.size() < counts.size())
        return false;
    for (size_t kind = 0; kind < counts.size(); ++kind)
        counts[kind] = int(items[kind].number());
    return true;
}

bool vqDailyQuestDataProgress::initFromJsonValue(const canvas::Json& json) {
    using namespace progress;
    // The parameter json hides the function template of that name, hence the progress:: in each
    // row.
    static constexpr JsonField<vqDailyQuestDataProgress> fields[] = {
        progress::json<&vqDailyQuestDataProgress::dailyQuestIndex>("daily_quest_index"),
        progress::json<&vqDailyQuestDataProgress::inventory>("inventory"),
        progress::json<&vqDailyQuestDataProgress::isReceivedReward>("is_received_reward")};
    return readFields(json, *this, fields, progress::FromTheFirst(3));
}

const vqGameDataDailyQuest* vqDailyQuestDataProgress::getDataDailyQuest() const {
    return vqGameDataDailyQuestManager::the().getCommonGameDataByIndex(dailyQuestIndex);
}

// Null when either the daily row or the quest behind it is missing.
const vqGameDataQuest* vqDailyQuestDataProgress::getDataQuest() const {
    auto daily = getDataDailyQuest();
    return daily ? vqGameDataQuestManager::the().getCommonGameDataByIndex(daily->questIndex) : nullptr;
}

int vqDailyQuestDataProgress::getProgress() const {
    auto quest = getDataQuest();
    return quest ? quest->getQuestProgress() : 0;
}

// A quest without a row never counts as completed. With value1 at 3, a progress of 2 isn't enough
// and 3 is.
bool vqDailyQuestDataProgress::isCompleted() const {
    auto quest = getDataQuest();
    return quest && quest->getQuestProgress() >= quest->value1;
}
