#include "whole_run/diary.h"
#include "canvas/files.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "progress/game_progress.h"
#include "progress/save.h"

namespace whole_run {
using canvas::Json;

namespace {
Json listOf(const auto& values) {
    Json list = Json::array();
    for (const auto& value : values)
        list.push(value);
    return list;
}

std::set<std::string> textsOf(const Json& list) {
    std::set<std::string> texts;
    for (const Json& text : list.items())
        texts.insert(text.text());
    return texts;
}

Json keysWhere(const auto& records, bool (vqGameProgressData::*isSo)(int) const) {
    Json keys = Json::array();
    for (const auto& [key, record] : records)
        if ((player().*isSo)(key))
            keys.push(key);
    return keys;
}
}

Diary Diary::read(const std::string& file) {
    const Json page = Json::parse(canvas::files::readWhole(file).value_or("{}")).value();
    return {int(page["starts"].number()), int(page["stage"].number()), int(page["games"].number()),
            page["clock"].number(),       page["finished"].flag(),     textsOf(page["done"]),
            textsOf(page["seen"]),        page["belongings"]};
}

void Diary::write(const std::string& file) const {
    Json page;
    page.set("starts", starts).set("stage", stage).set("games", games).set("clock", clockMs);
    page.set("finished", isFinished).set("done", listOf(done)).set("seen", listOf(seen)).set("belongings", belongings);
    canvas::files::replaceSafely(file, page.dump());
}

Json belongingsOfPlayer() {
    using Progress = vqGameProgressData;
    const Progress& he = player();
    vqGameResourceData assets = vqSave::the().getAsset();
    assets.setValue(vqGameResourceData::Heart, 0); // they come by themselves
    const framework::ChallengeRun& run = vqGame::the().challenge().run;
    Json all;
    all.set("assets", assets.makeJsonValue()).set("stage", he.currentStage).set("streak", he.winningStreakCount);
    all.set("name", he.nickname).set("portrait", he.portrait).set("companion", he.puzzleCharacter);
    all.set("stories", keysWhere(he.storyClearDataMap, &Progress::isClearedStory));
    all.set("open stories", keysWhere(he.storyClearDataMap, &Progress::isOpenedStory));
    all.set("chapters", keysWhere(he.chapterClearDataMap, &Progress::isClearedChapter));
    all.set("people", keysWhere(he.npcDataMap, &Progress::isOpendNpc));
    all.set("lessons", keysWhere(he.tutorialSaveMap, &Progress::isCompletedTutorial));
    all.set("achievements", keysWhere(he.achievementDataMap, &Progress::isReceivedRewardAchievement));
    all.set("buildings", listOf(he.getClosedBuildingSetId())).set("decorations", he.getOpenedDecoCount());
    all.set("outfits", he.getPurchasedSkinCount()).set("worn", he.getCharacterSkin(he.portrait));
    all.set("offers", he.clearedGameEventBits).set("fortunes", he.receivedDailyRewardList.size());
    all.set("challenge", listOf(std::array{run.movesLeft(), run.points()}));
    all.set("quests to claim", he.isCanReceiveDailyQuest()).set("quests done", he.getClearedDailyQuestCount());
    all.set("achievements to claim", he.isExistCanReceiveRewardAchievement());
    return all;
}
}
