// The player's progress as one JSON document.
#include "engine/settings.h"
#include "progress/game_progress.h"
#include "progress/json_fields.h"

namespace {
using progress::json, progress::JsonField;
using Progress = vqGameProgressData;

// What is saved stands in one of three lists, a row each; a new row goes to the end of its list. Old saves lack it, and
// the member then keeps the value that a new game gives it.

// What no server keeps: read back in both modes.
constexpr JsonField<Progress> ownFields[] = {
    progress::jsonSwitch<&Progress::isCheckedPrivacyPolice>("isCheckedPrivacyPolice"),
    progress::jsonSwitch<&Progress::isSeeIntro>("isSeeIntro"),
    json<&Progress::challengeCurrentScore>("challenge_current_score"),
    json<&Progress::challengeCurrentTurn>("challenge_current_turn"),
    json<&Progress::challengeCurrentLevel>("challenge_current_level"),
    json<&Progress::challengeSeasonEnds>("challenge_season_ends"),
    json<&Progress::catAssistPuzzleRate>("catAssistPuzzleRate"),
    json<&Progress::winningStreakCount>("winningStreakCount"),
};

bool isNumbers(const canvas::Json& list) {
    auto items = list.items();
    return list.isArray() && std::all_of(items.begin(), items.end(), [](auto& item) { return item.isNumber(); });
}

template<auto bundle> constexpr JsonField<Progress> assets(const char* key) {
    return {key, [](const Progress& progress) { return (progress.*bundle).makeSavedValue(); },
            [](Progress& progress, const canvas::Json& value) {
                return isNumbers(value) && (progress.*bundle).initFromSavedValue(value);
            }};
}

// Numbers by number, as one flat list: key, value, key, value. A list with an odd end is taken as empty.
template<auto map> constexpr JsonField<Progress> pairs(const char* key) {
    return {key,
            [](const Progress& progress) {
                auto list = canvas::Json::array();
                for (auto [index, value] : progress.*map)
                    list.push(index).push(value);
                return list;
            },
            [](Progress& progress, const canvas::Json& value) {
                auto items = value.items();
                (progress.*map).clear();
                for (size_t i = 0; items.size() % 2 == 0 && i < items.size(); i += 2)
                    (progress.*map).try_emplace(int(items[i].number()), int(items[i + 1].number()));
                return isNumbers(value);
            }};
}

// Records, each with its own index in it.
template<auto map, auto index> constexpr JsonField<Progress> records(const char* key) {
    return {key,
            [](const Progress& progress) {
                auto list = canvas::Json::array();
                for (auto& [number, record] : progress.*map)
                    list.push(record.makeJsonValue());
                return list;
            },
            [](Progress& progress, const canvas::Json& value) {
                bool sound = value.isArray();
                (progress.*map).clear();
                for (auto& item : value.items()) {
                    typename std::remove_reference_t<decltype(progress.*map)>::mapped_type record;
                    sound = record.initFromJsonValue(item) && sound;
                    (progress.*map).try_emplace(record.*index, record);
                }
                return sound;
            }};
}

constexpr JsonField<Progress> units = {
    "equippedDefenseUnit",
    [](const Progress& progress) {
        auto list = canvas::Json::array();
        for (auto unit : progress.equippedDefenseUnit)
            list.push(std::to_string(unit));
        return list;
    },
    [](Progress& progress, const canvas::Json& value) {
        auto items = value.items();
        if (items.size() != progress.equippedDefenseUnit.size())
            return false;
        bool sound = true;
        for (size_t slot = 0; slot < items.size(); ++slot)
            sound = progress::fromJson(items[slot], progress.equippedDefenseUnit[slot]) && sound;
        return sound;
    }};

constexpr JsonField<Progress> inventory = {
    "gameProgressDataMap",
    [](const Progress& progress) {
        auto list = canvas::Json::array();
        for (auto& [index, record] : progress.gameProgressDataMap)
            list.push(record->makeJsonValue());
        return list;
    },
    [](Progress& progress, const canvas::Json& value) {
        bool sound = value.isArray();
        progress.gameProgressDataMap.clear();
        for (auto& item : value.items()) {
            auto& kind = item["gameProgressDataType"];
            sound = sound && kind.isNumber();
            if (auto record = vqGameProgressDataCommon::make(int(kind.number()))) { // others are passed over
                sound = record->initFromJsonValue(item) && sound;
                auto index = record->uniqueIndex;
                progress.gameProgressDataMap.try_emplace(index, std::move(record));
            }
        }
        return sound;
    }};

// What a server keeps too, and tells at each login: read back only without one.
constexpr JsonField<Progress> fields[] = {
    json<&Progress::companyData>("companyData"),
    json<&Progress::userId>("user_id"),
    json<&Progress::currentDate>("currentDate"),
    assets<&Progress::asset>("asset"),
    assets<&Progress::assetSum>("assetSum"),
    assets<&Progress::assetUse>("assetUse"),
    assets<&Progress::assetCash>("assetCash"),
    json<&Progress::currentStage>("currentStage"),
    json<&Progress::currentProgressChapter>("currentProgressChapter"),
    units,
    json<&Progress::currentOpenedUnitEquipInventorySize>("currentOpenedUnitEquipInventorySize"),
    records<&Progress::stageClearDataMap, &vqStageClearData::stage>("stageClearDataMap"),
    records<&Progress::storyClearDataMap, &vqStoryClearData::storyIndex>("storyClearDataMap"),
    records<&Progress::chapterClearDataMap, &vqChapterClearData::chapterIndex>("chapterClearDataMap"),
    records<&Progress::npcDataMap, &vqNpcData::npcIndex>("npcDataMap"),
    pairs<&Progress::decoLevelMap>("decoLevelMap"),
    pairs<&Progress::productProduceCount>("productProduceCount"),
    pairs<&Progress::productSellCount>("productSellCount"),
    inventory,
    json<&Progress::lastInventoryUniqueIndex>("lastInventoryUniqueIndex"),
    // here ends what every save has
    json<&Progress::lastDailyResetTime>("lastDailyResetTime"),
    json<&Progress::lastReceivedHeartTime>("lastReceivedHeartTime"),
    records<&Progress::tutorialSaveMap, &vqTutorialSaveData::tutorialIndex>("tutorialSaveMap"),
};
constexpr progress::FromTheFirst inEverySave{20};
constexpr const char* counted[] = {"stageClearDataMap", "storyClearDataMap", "chapterClearDataMap", "npcDataMap"};

// As those, and written only without a server.
constexpr JsonField<Progress> serverless[] = {
    {"purchasedShopItemList",
     [](const Progress& progress) {
         auto list = canvas::Json::array();
         for (int shop : progress.purchasedShopItemList)
             list.push(shop);
         return list;
     },
     [](Progress& progress, const canvas::Json& value) {
         progress.purchasedShopItemList.clear();
         for (auto& item : value.items())
             progress.purchasedShopItemList.push_back(int(item.number()));
         return isNumbers(value);
     }},
    {"characterSkinMap",
     [](const Progress& progress) {
         auto list = canvas::Json::array();
         for (auto& [character, skin] : progress.characterSkinMap)
             list.push(canvas::Json::object().set("character_index", character).set("skin", skin));
         return list;
     },
     [](Progress& progress, const canvas::Json& value) {
         return progress.initCharacterSkinInfo(value), value.isArray();
     }},
    records<&Progress::achievementDataMap, &vqAchievementData::achievementIndex>("achievementDataMap"),
    json<&Progress::clearedGameEventBits>("clearedGameEventBits"),
    json<&Progress::offlineDay>("offlineDay"),
    {"adWatchData", [](const Progress& progress) { return progress.adWatchData.makeJsonValue(); },
     [](Progress& progress, const canvas::Json& value) {
         return progress.adWatchData.initFromJsonValue(value), value.isObject();
     }},
    json<&Progress::currentDailyReward>("currentDailyReward"),
    {"receivedDailyRewardList",
     [](const Progress& progress) {
         auto list = canvas::Json::array();
         for (auto& received : progress.receivedDailyRewardList)
             list.push(received.makeJsonValue());
         return list;
     },
     [](Progress& progress, const canvas::Json& value) {
         return progress.initDailyReceivedDailyRewardData(value), value.isArray();
     }},
    {"creditedPayments",
     [](const Progress& progress) {
         auto list = canvas::Json::array();
         for (auto& id : progress.creditedPayments)
             list.push(id);
         return list;
     },
     [](Progress& progress, const canvas::Json& value) {
         progress.creditedPayments.clear();
         for (auto& id : value.items())
             progress.creditedPayments.insert(id.text());
         return value.isArray();
     }},
    json<&Progress::portrait>("portrait"),
    json<&Progress::puzzleCharacter>("puzzleCharacter"),
    {"dailyQuestStatics",
     [](const Progress& progress) { return progress.dailyQuestStatics.makeJsonValueForAchievement(); },
     [](Progress& progress, const canvas::Json& value) {
         return value.isArray() && progress.dailyQuestStatics.initFromJsonValueForAchievement(value);
     }},
};
}

canvas::Json vqGameProgressData::makeJsonValue() const {
    auto document = canvas::Json::object();
    progress::writeFields(document, *this, ownFields);
    progress::writeFields(document, *this, fields);
    for (std::string list : counted)
        document.set(list + "_size", int64_t(document[list].items().size()));
    if (IS_SINGLE_MODE)
        progress::writeFields(document, *this, serverless);
    return document;
}

bool vqGameProgressData::initFromJsonValue(const canvas::Json& document) {
    bool own = progress::readFields(document, *this, ownFields);
    if (!IS_SINGLE_MODE)
        return true;
    for (std::string list : counted)
        if (auto& size = document[list + "_size"];
            !size.isNumber() || size.number() != int64_t(document[list].items().size()))
            return false;
    return own & progress::readFields(document, *this, fields, inEverySave) &
           progress::readFields(document, *this, serverless);
}
