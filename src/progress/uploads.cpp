// Tells the server what changed since the last save. Each index goes out once, as it stands now.
#include "engine/settings.h"
#include "net/network.h"
#include "progress/game_progress.h"

namespace {
template<class Record> canvas::Json listed(std::set<int>& indexes, const std::map<int, Record>& records) {
    auto list = canvas::Json::array();
    for (int index : std::exchange(indexes, {})) {
        auto found = records.find(index);
        list.push((found == records.end() ? Record() : found->second).makeJsonValue());
    }
    return list;
}

canvas::Json action(const char* name) { return canvas::Json::object().set("action", name); }
void send(int protocol, const canvas::Json& request) { vqNetwork::the().connect(protocol, request); }
}

void vqGameProgressData::sendGameDataToServer() {
    if (IS_SINGLE_MODE)
        return;
    sendStoryClearDataToServer();
    sendTutorialClearDataToServer();
    sendNpcLevelDataToServer();
    sendDecoDataToServer();
    sendQuestProgressStaticsToServer();
    sendAchievementDataToServer();
}

void vqGameProgressData::sendStoryClearDataToServer() {
    if (IS_SINGLE_MODE || (unsent.stories.empty() && unsent.chapters.empty()))
        return;
    send(15, action("clear_info_story")
                 .set("story_list", listed(unsent.stories, storyClearDataMap))
                 .set("chapter_list", listed(unsent.chapters, chapterClearDataMap))
                 .set("current_chapter", currentProgressChapter));
}

void vqGameProgressData::sendTutorialClearDataToServer() {
    if (IS_SINGLE_MODE || unsent.tutorials.empty())
        return;
    auto list = canvas::Json::array();
    for (int tutorial : std::exchange(unsent.tutorials, {}))
        list.push(tutorial);
    send(17, action("complete_tutorial").set("list", list));
}

void vqGameProgressData::sendNpcLevelDataToServer() {
    if (!IS_SINGLE_MODE && !unsent.npcs.empty())
        send(19, action("npc_open").set("npc_list", listed(unsent.npcs, npcDataMap)));
}

void vqGameProgressData::sendDecoDataToServer() {
    if (IS_SINGLE_MODE || unsent.decos.empty())
        return;
    auto list = canvas::Json::array();
    for (int deco : std::exchange(unsent.decos, {}))
        list.push(canvas::Json::object().set("index", deco).set("level", getDecoLevel(deco)));
    send(18, action("deco_level").set("deco_list", list));
}

void vqGameProgressData::sendQuestProgressStaticsToServer() {
    if (!dailyQuestStatics.isChangedValue())
        return;
    send(31, action("update_statics")
                 .set("statics", dailyQuestStatics.makeJsonValueForQuest())
                 .set("statics_achievement", dailyQuestStatics.makeJsonValueForAchievement()));
    dailyQuestStatics.setChangedValue(false);
}

void vqGameProgressData::sendAchievementDataToServer() {
    if (!unsent.achievements.empty())
        send(
            31,
            action("update_achievement_data").set("achievement_list", listed(unsent.achievements, achievementDataMap)));
}
