// The player's progress as one JSON document.
#include "engine/settings.h"
#include "progress/game_progress.h"
#include "progress/json_fields.h"

namespace {
using progress::json, progress::JsonField;
using Own = OwnProgress;
using Shared = SharedProgress;
using Offline = OfflineProgress;

// Each member has its row; a new row goes to the end of its list. Old saves lack it, and the member then keeps the
// value that a new game gives it.

constexpr JsonField<Own> ownFields[] = {
    progress::jsonSwitch<&Own::isCheckedPrivacyPolice>("isCheckedPrivacyPolice"),
    progress::jsonSwitch<&Own::isSeeIntro>("isSeeIntro"),
    json<&Own::challengeCurrentScore>("challenge_current_score"),
    json<&Own::challengeCurrentTurn>("challenge_current_turn"),
    json<&Own::challengeCurrentLevel>("challenge_current_level"),
    json<&Own::challengeSeasonEnds>("challenge_season_ends"),
    json<&Own::catAssistPuzzleRate>("catAssistPuzzleRate"),
    json<&Own::winningStreakCount>("winningStreakCount"),
    json<&Own::unfinishedStory>("unfinishedStory"),
    json<&Own::playedBy>("playedBy"),
    json<&Own::eventGreetedOn>("eventGreetedOn"),
};

// An empty array passes, because all_of holds for no items. The array test is therefore needed to
// refuse other kinds of value that have no items.
bool isNumbers(const canvas::Json& list) {
    auto items = list.items();
    return list.isArray() && std::all_of(items.begin(), items.end(), [](auto& item) { return item.isNumber(); });
}

// A row is a key, a writer and a reader. The member is a template argument, so the lambdas capture
// nothing and the whole table can be constant.
template<auto bundle> constexpr JsonField<Shared> assets(const char* key) {
    return {key, [](const Shared& progress) { return (progress.*bundle).makeSavedValue(); },
            [](Shared& progress, const canvas::Json& value) {
                // The kinds are checked first, so initFromSavedValue() sees nothing but numbers.
                return isNumbers(value) && (progress.*bundle).initFromSavedValue(value);
            }};
}

// Numbers by number, as one flat list: key, value, key, value. A list with an odd end is taken as empty.
template<auto map> constexpr JsonField<Shared> pairs(const char* key) {
    // A map with 3 → 2 and 7 → 1 becomes [3, 2, 7, 1].
    return {key,
            [](const Shared& progress) {
                auto list = canvas::Json::array();
                for (auto [index, value] : progress.*map)
                    list.push(index).push(value);
                return list;
            },
            [](Shared& progress, const canvas::Json& value) {
                auto items = value.items();
                (progress.*map).clear();
                // The parity test stands in the loop condition: with three items the body doesn't
                // run and the map stays empty, yet the result is still true if all are numbers.
                // For a repeated key the first value stays, so [3, 2, 3, 5] gives 3 → 2.
                for (size_t i = 0; items.size() % 2 == 0 && i < items.size(); i += 2)
                    (progress.*map).try_emplace(int(items[i].number()), int(items[i + 1].number()));
                return isNumbers(value);
            }};
}

// Records, each with its own index in it.
template<auto map, auto index, class Part = typename progress::RecordOf<decltype(map)>::Type>
constexpr JsonField<Part> records(const char* key) {
    // The map's key is not written separately; reading takes it back from the record's own index
    // member. A record must therefore carry the index under which it is stored, or it comes back
    // under another one.
    return {key,
            [](const Part& progress) {
                auto list = canvas::Json::array();
                for (auto& [number, record] : progress.*map)
                    list.push(record.makeJsonValue());
                return list;
            },
            [](Part& progress, const canvas::Json& value) {
                bool sound = value.isArray();
                (progress.*map).clear();
                for (auto& item : value.items()) {
                    // A fresh record for each item, so that nothing carries over from the one
                    // before.
                    typename std::remove_reference_t<decltype(progress.*map)>::mapped_type record;
                    // The reading stands left of && so that it still happens after an earlier
                    // record has failed. A failed record goes into the map too, but the field is
                    // then reported as unsound. Of two with the same index the first stays.
                    sound = record.initFromJsonValue(item) && sound;
                    (progress.*map).try_emplace(record.*index, record);
                }
                return sound;
            }};
}

// The units are written as text, one per slot, and their place in the list is the slot.
constexpr JsonField<Shared> units = {
    "equippedDefenseUnit",
    [](const Shared& progress) {
        auto list = canvas::Json::array();
        for (auto unit : progress.equippedDefenseUnit)
            list.push(std::to_string(unit));
        return list;
    },
    [](Shared& progress, const canvas::Json& value) {
        auto items = value.items();
        // The number of slots is fixed by the game. A list of another length is refused before any
        // slot changes.
        if (items.size() != progress.equippedDefenseUnit.size())
            return false;
        bool sound = true;
        for (size_t slot = 0; slot < items.size(); ++slot)
            sound = progress::fromJson(items[slot], progress.equippedDefenseUnit[slot]) && sound;
        return sound;
    }};

// The inventory holds records of several kinds behind pointers, so each item names its kind in
// gameProgressDataType and make() builds the matching record.
constexpr JsonField<Shared> inventory = {
    "gameProgressDataMap",
    [](const Shared& progress) {
        auto list = canvas::Json::array();
        for (auto& [index, record] : progress.gameProgressDataMap)
            list.push(record->makeJsonValue());
        return list;
    },
    [](Shared& progress, const canvas::Json& value) {
        bool sound = value.isArray();
        progress.gameProgressDataMap.clear();
        for (auto& item : value.items()) {
            auto& kind = item["gameProgressDataType"];
            // An item without a numeric kind makes the list unsound.
            sound = sound && kind.isNumber();
            // A numeric kind that make() doesn't know is no error, but its item is not in the map
            // and so will be missing from the next save.
            if (auto record = vqGameProgressDataCommon::make(int(kind.number()))) { // others are passed over
                sound = record->initFromJsonValue(item) && sound;
                auto index = record->uniqueIndex;
                // The first of two records with the same uniqueIndex stays.
                progress.gameProgressDataMap.try_emplace(index, std::move(record));
            }
        }
        return sound;
    }};

constexpr JsonField<Shared> sharedFields[] = {
    json<&Shared::companyData>("companyData"),
    json<&Shared::userId>("user_id"),
    json<&Shared::currentDate>("currentDate"),
    assets<&Shared::asset>("asset"),
    assets<&Shared::assetSum>("assetSum"),
    assets<&Shared::assetUse>("assetUse"),
    assets<&Shared::assetCash>("assetCash"),
    json<&Shared::currentStage>("currentStage"),
    json<&Shared::currentProgressChapter>("currentProgressChapter"),
    units,
    json<&Shared::currentOpenedUnitEquipInventorySize>("currentOpenedUnitEquipInventorySize"),
    records<&Shared::stageClearDataMap, &vqStageClearData::stage>("stageClearDataMap"),
    records<&Shared::storyClearDataMap, &vqStoryClearData::storyIndex>("storyClearDataMap"),
    records<&Shared::chapterClearDataMap, &vqChapterClearData::chapterIndex>("chapterClearDataMap"),
    records<&Shared::npcDataMap, &vqNpcData::npcIndex>("npcDataMap"),
    pairs<&Shared::decoLevelMap>("decoLevelMap"),
    pairs<&Shared::productProduceCount>("productProduceCount"),
    pairs<&Shared::productSellCount>("productSellCount"),
    inventory,
    json<&Shared::lastInventoryUniqueIndex>("lastInventoryUniqueIndex"),
    // here ends what every save has
    json<&Shared::lastDailyResetTime>("lastDailyResetTime"),
    json<&Shared::lastReceivedHeartTime>("lastReceivedHeartTime"),
    records<&Shared::tutorialSaveMap, &vqTutorialSaveData::tutorialIndex>("tutorialSaveMap"),
};
// Counts the rows from companyData to lastInventoryUniqueIndex; the three behind them may be
// missing. A row inserted higher up would push lastInventoryUniqueIndex to place 21 and out of the
// required part, which is why new rows go to the end and this number stays.
constexpr progress::FromTheFirst inEverySave{20};
// These lists are saved with their length beside them, so that a list that lost entries is
// noticed. Adding a name here would make single mode refuse all earlier saves, as they have no
// such length.
constexpr const char* counted[] = {"stageClearDataMap", "storyClearDataMap", "chapterClearDataMap", "npcDataMap"};

// Written and read in single mode only.
constexpr JsonField<Offline> offlineFields[] = {
    {"purchasedShopItemList",
     [](const Offline& progress) {
         auto list = canvas::Json::array();
         for (int shop : progress.purchasedShopItemList)
             list.push(shop);
         return list;
     },
     [](Offline& progress, const canvas::Json& value) {
         // Emptied first, so that reading replaces the list and doesn't add to it. Repeated
         // numbers are kept: [4, 4] gives two entries.
         progress.purchasedShopItemList.clear();
         for (auto& item : value.items())
             progress.purchasedShopItemList.push_back(int(item.number()));
         return isNumbers(value);
     }},
    {"characterSkinMap",
     [](const Offline& progress) {
         auto list = canvas::Json::array();
         for (auto& [character, skin] : progress.characterSkinMap)
             list.push(canvas::Json::object().set("character_index", character).set("skin", skin));
         return list;
     },
     [](Offline& progress, const canvas::Json& value) {
         progress.characterSkinMap.clear();
         // Here the last entry for a character wins, unlike in the maps above, where the first one
         // stays.
         for (auto& item : value.items())
             progress.characterSkinMap[int(item["character_index"].number())] = item["skin"].text();
         return value.isArray();
     }},
    records<&Offline::achievementDataMap, &vqAchievementData::achievementIndex>("achievementDataMap"),
    json<&Offline::clearedGameEventBits>("clearedGameEventBits"),
    json<&Offline::offlineDay>("offlineDay"),
    {"adWatchData", [](const Offline& progress) { return progress.adWatchData.makeJsonValue(); },
     [](Offline& progress, const canvas::Json& value) {
         // The comma drops whatever the reading returns; the field counts as unsound just when the
         // value is no object.
         return progress.adWatchData.initFromJsonValue(value), value.isObject();
     }},
    json<&Offline::currentDailyReward>("currentDailyReward"),
    {"receivedDailyRewardList",
     [](const Offline& progress) {
         auto list = canvas::Json::array();
         for (auto& received : progress.receivedDailyRewardList)
             list.push(received.makeJsonValue());
         return list;
     },
     [](Offline& progress, const canvas::Json& value) {
         progress.receivedDailyRewardList.clear();
         // The entry is added before it is read and its result is not looked at, so one that lacks
         // a member stays in the list and doesn't make the save unsound.
         for (auto& item : value.items())
             progress.receivedDailyRewardList.emplace_back().initFromJsonValue(item);
         return value.isArray();
     }},
    {"creditedPayments",
     [](const Offline& progress) {
         auto list = canvas::Json::array();
         for (auto& id : progress.creditedPayments)
             list.push(id);
         return list;
     },
     [](Offline& progress, const canvas::Json& value) {
         progress.creditedPayments.clear();
         for (auto& id : value.items())
             progress.creditedPayments.insert(id.text());
         return value.isArray();
     }},
    json<&Offline::portrait>("portrait"),
    json<&Offline::puzzleCharacter>("puzzleCharacter"),
    {"dailyQuestStatics",
     [](const Offline& progress) { return progress.dailyQuestStatics.makeJsonValueForAchievement(); },
     [](Offline& progress, const canvas::Json& value) {
         // The array test comes first and keeps other kinds of value away from the statistics.
         return value.isArray() && progress.dailyQuestStatics.initFromJsonValueForAchievement(value);
     }},
};
}

// The own and shared fields are written in both modes, though online initFromJsonValue() reads
// back just the own ones.
canvas::Json vqGameProgressData::makeJsonValue() const {
    auto document = canvas::Json::object();
    progress::writeFields(document, *this, ownFields);
    progress::writeFields(document, *this, sharedFields);
    // The lengths are taken from the lists already in the document, so this must follow the shared
    // fields. Twelve cleared stages give stageClearDataMap_size 12.
    for (std::string list : counted)
        document.set(list + "_size", int64_t(document[list].items().size()));
    if (IS_SINGLE_MODE)
        progress::writeFields(document, *this, offlineFields);
    return document;
}

// On false the object may be partly changed, since the own fields are read before the first check.
// A caller that must not lose its state reads into a fresh game and moves it over on success, as
// readInto() does offline.
bool vqGameProgressData::initFromJsonValue(const canvas::Json& document) {
    bool own = progress::readFields(document, *this, ownFields);
    // Online the result of the own fields doesn't count: a flag that is missing or of another kind
    // doesn't fail the load.
    if (!IS_SINGLE_MODE)
        return true;
    // Checked before the shared and offline fields are read. A length that is missing fails the
    // save even if its list is empty: 0 has to be written out.
    for (std::string list : counted)
        if (auto& size = document[list + "_size"];
            !size.isNumber() || size.number() != int64_t(document[list].items().size()))
            return false;
    // The single & reads both tables even when one part has failed, where && would stop. The order
    // in which the two calls run is not fixed, which is fine as they fill separate parts of the
    // progress.
    return own & progress::readFields(document, *this, sharedFields, inEverySave) &
           progress::readFields(document, *this, offlineFields);
}
