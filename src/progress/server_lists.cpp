#include "progress/game_progress.h"

namespace {
template<auto index, class Record> void replace(std::map<int, Record>& records, const canvas::Json& list) {
    records.clear();
    for (auto& item : list.items()) {
        Record record;
        record.initFromJsonValue(item);
        records.try_emplace(record.*index, record); // of two with one index the first one counts
    }
}

template<class Record> void replace(std::vector<Record>& records, const canvas::Json& list) {
    records.clear();
    for (auto& item : list.items())
        records.emplace_back().initFromJsonValue(item);
}
}

void vqGameProgressData::initStageData(const canvas::Json& list) {
    replace<&vqStageClearData::stage>(stageClearDataMap, list);
}
void vqGameProgressData::initStoryData(const canvas::Json& list) {
    replace<&vqStoryClearData::storyIndex>(storyClearDataMap, list);
}
void vqGameProgressData::initChapterData(const canvas::Json& list) {
    replace<&vqChapterClearData::chapterIndex>(chapterClearDataMap, list);
}
void vqGameProgressData::initTutorialData(const canvas::Json& list) {
    replace<&vqTutorialSaveData::tutorialIndex>(tutorialSaveMap, list);
}
void vqGameProgressData::initNpcData(const canvas::Json& list) { replace<&vqNpcData::npcIndex>(npcDataMap, list); }
void vqGameProgressData::initAchievementData(const canvas::Json& list) {
    replace<&vqAchievementData::achievementIndex>(achievementDataMap, list);
}

void vqGameProgressData::initDecoData(const canvas::Json& list) {
    decoLevelMap.clear();
    for (auto& item : list.items())
        decoLevelMap.try_emplace(int(item["data_index"].number()), int(item["deco_level"].number()));
}

void vqGameProgressData::initShopData(const canvas::Json& list) { replace(shopDataList, list); }

void vqGameProgressData::initShopData(std::span<const int> shops) {
    shopDataList.clear();
    for (int shop : shops)
        shopDataList.push_back({shop, -1});
}

void vqGameProgressData::initDailyReceivedDailyRewardData(const canvas::Json& list) {
    replace(receivedDailyRewardList, list);
}
void vqGameProgressData::initBuildingRewardData(const canvas::Json& list) { replace(buildRewardDataList, list); }

void vqGameProgressData::updateBuildingRewardData(const canvas::Json& list) {
    for (auto& item : list.items()) {
        vqBuildingRewardData record;
        record.initFromJsonValue(item);
        updateBuildingRewardData(record);
    }
}

void vqGameProgressData::initPurchasedShopItem(const canvas::Json& list) {
    purchasedShopItemList.clear();
    for (auto& item : list.items())
        purchasedShopItemList.push_back(int(item["shop_index"].number()));
}

void vqGameProgressData::initCharacterSkinInfo(const canvas::Json& list) {
    characterSkinMap.clear();
    for (auto& item : list.items())
        setCharacterSkin(int(item["character_index"].number()), item["skin"].text());
}

void vqGameProgressData::initDailyQuestProgressData(const canvas::Json& list) {
    if (list.items().size() > dailyQuestProgress.size())
        return;
    for (auto& item : list.items())
        if (auto slot = item["inventory"].number(); slot >= 0 && slot < dailyQuests)
            dailyQuestProgress[slot].initFromJsonValue(item);
}

void vqGameProgressData::initGameEventData(const canvas::Json& list) {
    std::set<int> gone;
    for (auto& event : gameEventDataList)
        gone.insert(event.eventIndex);
    replace(gameEventDataList, list);
    for (auto& event : gameEventDataList)
        gone.erase(event.eventIndex);
    std::stable_sort(gameEventDataList.begin(), gameEventDataList.end(),
                     [](auto& a, auto& b) { return compareGameDataEvent(a.eventIndex, b.eventIndex); });
    std::erase_if(showGameEventInMainList, [&](int event) { return gone.contains(event); });
    ++gameEventChanges;
}
