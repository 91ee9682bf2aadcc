/*
 * Turns the small records of progress into JSON objects and back, each by one table of rows that
 * serves both directions. How many rows a record must have is said where it is read, so the order
 * within a table matters. Some records also look up their rows in the game's tables. The building
 * reward runs as well: update counts its times down and asks for news once when the next reward is
 * due, then rests until fresh values are read.
 */
#include "progress/records.h"
#include "gamedata/quests.h"
#include "gamedata/shop.h"
#include "gamedata/town.h"
#include "net/network.h"
#include "progress/json_fields.h"
#include "progress/time_actions.h"

// readFields compares rows plus this number with the members of the struct: two rows and one left
// out make three for the shop, five and one make six for the building. These lines must stand
// before the first readFields of their type, or the general 0 would be used.
template<> constexpr size_t progress::notInJson<vqShopData> = 1;           // recommended
template<> constexpr size_t progress::notInJson<vqBuildingRewardData> = 1; // fullPeriod

namespace {
using namespace progress;

// Only the first three are needed in reading. A record without retryCount is still sound and keeps
// the value it had.
constexpr JsonField<vqStageClearData> stageFields[] = {
    json<&vqStageClearData::stage>("stage"), json<&vqStageClearData::isClear>("isClear"),
    json<&vqStageClearData::star>("star"), json<&vqStageClearData::retryCount>("retryCount")};
constexpr JsonField<vqStoryClearData> storyFields[] = {json<&vqStoryClearData::storyIndex>("storyIndex"),
                                                       json<&vqStoryClearData::isClear>("isClear"),
                                                       json<&vqStoryClearData::isOpened>("isOpened")};
constexpr JsonField<vqChapterClearData> chapterFields[] = {json<&vqChapterClearData::chapterIndex>("chapterIndex"),
                                                           json<&vqChapterClearData::isClear>("isClear"),
                                                           json<&vqChapterClearData::isOpened>("isOpened")};
constexpr JsonField<vqTutorialSaveData> tutorialFields[] = {json<&vqTutorialSaveData::tutorialIndex>("tutorialIndex"),
                                                            json<&vqTutorialSaveData::isCompleted>("isCompleted")};
constexpr JsonField<vqNpcData> npcFields[] = {json<&vqNpcData::npcIndex>("npcIndex"),
                                              json<&vqNpcData::isOpened>("isOpened")};
constexpr JsonField<vqAchievementData> achievementFields[] = {
    json<&vqAchievementData::achievementIndex>("achievement_index"),
    json<&vqAchievementData::isReceivedReward>("is_received_reward")};
constexpr JsonField<vqCompanyData> companyFields[] = {json<&vqCompanyData::companyName>("companyName"),
                                                      json<&vqCompanyData::level>("level"),
                                                      json<&vqCompanyData::exp>("exp")};
// The order matters twice: reading needs the first four, and writing leaves out the last two. A
// new member that is to be saved goes between these groups.
constexpr JsonField<vqGameEventData> eventFields[] = {json<&vqGameEventData::eventIndex>("event_index"),
                                                      json<&vqGameEventData::expireSeconds>("expire_seconds"),
                                                      json<&vqGameEventData::eventProgress>("event_progress"),
                                                      json<&vqGameEventData::rewardProgress>("reward_progress"),
                                                      jsonSwitch<&vqGameEventData::isGotReward>("is_got_reward"),
                                                      json<&vqGameEventData::season>("season")};
// 6 rows less these 2 leave 4 to be written, just as many as initFromJsonValue asks for, so a
// record written here reads back as sound.
constexpr size_t eventFieldsOfTheServer = 2; // the last ones
constexpr JsonField<vqShopData> shopFields[] = {json<&vqShopData::shopIndex>("shop_index"),
                                                json<&vqShopData::expireSeconds>("expire_seconds")};
// The two table indexes may be missing, and must stay behind the two that are needed.
constexpr JsonField<vqReceivedDailyRewardData> dailyFields[] = {
    json<&vqReceivedDailyRewardData::dailyRewardIndex>("daily_reward_index"),
    json<&vqReceivedDailyRewardData::receivedRewardOrder>("received_reward_order"),
    json<&vqReceivedDailyRewardData::tableIndex>("table_index"),
    json<&vqReceivedDailyRewardData::buffTableIndex>("buff_table_index")};
constexpr JsonField<vqLoginSaveData> loginFields[] = {json<&vqLoginSaveData::currentLoginType>("currentLoginType")};
constexpr JsonField<vqBuildingRewardData> buildingFields[] = {
    json<&vqBuildingRewardData::buildingId>("building_id"),
    json<&vqBuildingRewardData::fullRemainTime>("full_remain_time"),
    json<&vqBuildingRewardData::nextRemainTime>("next_remain_time"),
    json<&vqBuildingRewardData::currentRewardCount>("current_reward_count"),
    json<&vqBuildingRewardData::waitingTime>("waiting_time")};

// fields may be an array or a span, which lets the event pass only part of its table.
canvas::Json object(const auto& record, const auto& fields) {
    auto json = canvas::Json::object();
    writeFields(json, record, fields);
    return json;
}
}

canvas::Json vqStageClearData::makeJsonValue() const { return object(*this, stageFields); }
canvas::Json vqStoryClearData::makeJsonValue() const { return object(*this, storyFields); }
canvas::Json vqChapterClearData::makeJsonValue() const { return object(*this, chapterFields); }
canvas::Json vqTutorialSaveData::makeJsonValue() const { return object(*this, tutorialFields); }
canvas::Json vqNpcData::makeJsonValue() const { return object(*this, npcFields); }
canvas::Json vqAchievementData::makeJsonValue() const { return object(*this, achievementFields); }
canvas::Json vqCompanyData::makeJsonValue() const { return object(*this, companyFields); }
canvas::Json vqLoginSaveData::makeJsonValue() const { return object(*this, loginFields); }
canvas::Json vqShopData::makeJsonValue() const { return object(*this, shopFields); }
canvas::Json vqReceivedDailyRewardData::makeJsonValue() const { return object(*this, dailyFields); }

canvas::Json vqGameEventData::makeJsonValue() const {
    return object(*this, std::span(eventFields).first(std::size(eventFields) - eventFieldsOfTheServer));
}

// False tells of a missing or wrong value, but the other rows have been read by then. A caller
// that gets false holds a partly filled record, not the old one. The same goes for the readers
// below.
bool vqStageClearData::initFromJsonValue(const canvas::Json& json) {
    return readFields(json, *this, stageFields, FromTheFirst(3));
}
bool vqStoryClearData::initFromJsonValue(const canvas::Json& json) {
    return readFields(json, *this, storyFields, FromTheFirst(3));
}
bool vqChapterClearData::initFromJsonValue(const canvas::Json& json) {
    return readFields(json, *this, chapterFields, FromTheFirst(3));
}
bool vqTutorialSaveData::initFromJsonValue(const canvas::Json& json) {
    return readFields(json, *this, tutorialFields, FromTheFirst(2));
}
bool vqNpcData::initFromJsonValue(const canvas::Json& json) {
    return readFields(json, *this, npcFields, FromTheFirst(2));
}
bool vqAchievementData::initFromJsonValue(const canvas::Json& json) {
    return readFields(json, *this, achievementFields, FromTheFirst(2));
}
bool vqCompanyData::initFromJsonValue(const canvas::Json& json) {
    return readFields(json, *this, companyFields, FromTheFirst(3));
}
bool vqGameEventData::initFromJsonValue(const canvas::Json& json) {
    return readFields(json, *this, eventFields, FromTheFirst(4));
}
bool vqShopData::initFromJsonValue(const canvas::Json& json) {
    return readFields(json, *this, shopFields, FromTheFirst(2));
}
bool vqReceivedDailyRewardData::initFromJsonValue(const canvas::Json& json) {
    return readFields(json, *this, dailyFields, FromTheFirst(2));
}
// No row is needed here: an empty object is sound and leaves currentLoginType alone. A value of
// another kind still gives false.
bool vqLoginSaveData::initFromJsonValue(const canvas::Json& json) { return readFields(json, *this, loginFields); }

const vqGameDataEvent* vqGameEventData::getGameDataEvent() const {
    return vqGameDataEventManager::the().getCommonGameDataByIndex(eventIndex);
}

// rewardProgress is the place of the present reward in the event's list. With three rewards, 0 to
// 2 give the condition of that reward; 3, a negative number or an unknown event gives 0. The cast
// keeps the comparison between signed numbers.
int vqGameEventData::getCurrentProgressMax() const {
    auto event = getGameDataEvent();
    bool left = event && rewardProgress >= 0 && rewardProgress < int(event->rewards.size());
    return left ? event->rewards[rewardProgress].condition : 0;
}

int vqGameEventData::getProgressMax() const {
    auto event = getGameDataEvent();
    return event ? event->clearCondition : 0;
}

const vqGameDataShop* vqShopData::getGameDataShop() const {
    return vqGameDataShopManager::the().getCommonGameDataByIndex(shopIndex);
}

// fullPeriod isn't in the JSON and has to be worked out after the rows are read, because
// buildingId comes from them. A waitingTime of 30 in the table row gives 1800, in the unit of
// fullRemainTime. An unknown building gets 0 but doesn't make the record unsound.
bool vqBuildingRewardData::initFromJsonValue(const canvas::Json& json) {
    bool sound = readFields(json, *this, buildingFields, FromTheFirst(5));
    auto row = vqGameDataBuildRewardManager::the().getCommonGameDataByIndex(buildingId);
    fullPeriod = row ? row->waitingTime * 60 : 0;
    return sound;
}

void vqBuildingRewardData::update(float dt) {
    // -1 stands for no building, so there is nothing to count down.
    if (buildingId == -1)
        return;
    fullRemainTime = std::max(fullRemainTime - dt, 0.f);
    // The maximum above stops at exactly 0, which makes this comparison reliable. A full building
    // has nothing more to wait for, and a negative nextRemainTime means that the question was
    // already asked.
    if (fullRemainTime == 0 || nextRemainTime < 0)
        return;
    nextRemainTime -= dt;
    if (nextRemainTime > 0)
        return;
    // Set before asking, so the following updates return above and the question isn't repeated
    // each time. Only a new value of 0 or more starts it again. With 0.5 left and a dt of 0.6,
    // this is reached at once.
    nextRemainTime = -1;
    vqTimeActionManager::askForBuilding(buildingId);
}

// The share of the period that has passed: with 900 of 3600 remaining it is 100 - 25 = 75. A
// fullPeriod of 0, as for an unknown building, gives 0 and avoids the division.
float vqBuildingRewardData::getProgressPercentage() const {
    return fullPeriod ? float(100 - double(fullRemainTime) * 100 / fullPeriod) : 0;
}
