// Tells the server what changed since the last save. Each index goes out once, as it stands now; while there is no
// server to tell, it waits.
#include "engine/settings.h"
#include "net/network.h"
#include "net/requests.h"
#include "progress/game_progress.h"

using net::action;
using net::Request;

namespace {
template<class Record> canvas::Json listed(const std::set<int>& indexes, const std::map<int, Record>& records) {
    auto list = canvas::Json::array();
    for (int index : indexes) {
        auto found = records.find(index);
        list.push((found == records.end() ? Record() : found->second).makeJsonValue());
    }
    return list;
}

bool send(Request request, const canvas::Json& parameters) {
    return vqNetwork::the().connect(request, parameters) >= 0;
}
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
    if (send(Request::StoryProgress, action("clear_info_story")
                                         .set("story_list", listed(unsent.stories, storyClearDataMap))
                                         .set("chapter_list", listed(unsent.chapters, chapterClearDataMap))
                                         .set("current_chapter", currentProgressChapter)))
        unsent.stories = unsent.chapters = {};
}

void vqGameProgressData::sendTutorialClearDataToServer() {
    if (IS_SINGLE_MODE || unsent.tutorials.empty())
        return;
    if (send(Request::TutorialProgress, action("complete_tutorial").set("list", getJsonArray(unsent.tutorials))))
        unsent.tutorials.clear();
}

void vqGameProgressData::sendNpcLevelDataToServer() {
    if (IS_SINGLE_MODE || unsent.npcs.empty())
        return;
    if (send(Request::NpcsAndSkins, action("npc_open").set("npc_list", listed(unsent.npcs, npcDataMap))))
        unsent.npcs.clear();
}

void vqGameProgressData::sendDecoDataToServer() {
    if (IS_SINGLE_MODE || unsent.decos.empty())
        return;
    auto list = canvas::Json::array();
    for (int deco : unsent.decos)
        list.push(canvas::Json::object().set("index", deco).set("level", getDecoLevel(deco)));
    if (send(Request::DecoLevels, action("deco_level").set("deco_list", list)))
        unsent.decos.clear();
}

void vqGameProgressData::sendQuestProgressStaticsToServer() {
    if (!dailyQuestStatics.isChangedValue())
        return;
    if (send(Request::Quests, action("update_statics")
                                  .set("statics", dailyQuestStatics.makeJsonValueForQuest())
                                  .set("statics_achievement", dailyQuestStatics.makeJsonValueForAchievement())))
        dailyQuestStatics.setChangedValue(false);
}

void vqGameProgressData::sendAchievementDataToServer() {
    if (unsent.achievements.empty())
        return;
    if (send(
            Request::Quests,
            action("update_achievement_data").set("achievement_list", listed(unsent.achievements, achievementDataMap))))
        unsent.achievements.clear();
}
