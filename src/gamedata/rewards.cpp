#include "gamedata/rewards.h"
#include "gamedata/names.h"
#include "progress/buffs.h"

namespace {
using gamedata::into, gamedata::placeOf;
using Reward = vqGameDataReward;
constexpr gamedata::Column<Reward> columns[] = {
    {"type", [](Reward& reward, std::string_view cell) { reward.kind = getRewadTypeByString(cell); }},
    {"value1", into<&Reward::value1>},
    {"value2", into<&Reward::value2>},
    {"value3", into<&Reward::value3>},
    {"reward_desc_id", into<&Reward::rewardDescId>},
    {"daily_desc_id", into<&Reward::dailyDescId>},
    {"reward_icon", into<&Reward::rewardIcon>},
    {"is_up", gamedata::setByOne<&Reward::isUp>},
    {"value4", into<&Reward::value4>},
    {"value5", into<&Reward::value5>},
    {"value6", into<&Reward::value6>},
    {"value7", into<&Reward::value7>},
    {"skin_ability", into<&Reward::skinAbility>},
    {"value8", into<&Reward::value8>},
    {"value9", into<&Reward::value9>},
    {"value10", into<&Reward::value10>},
    {"value11", into<&Reward::value11>},
};
}

vqGameDataRewardManager::vqGameDataRewardManager()
    : Table("reward", columns) {}

void vqGameDataRewardManager::rowRead(Reward& reward, int) {
    if (reward.kind == Reward::Item || reward.kind == Reward::Asset)
        reward.asset = getAssetByAssetId(reward.value1, reward.value2, reward.slot);
    else if (reward.kind == Reward::Buff)
        reward.slot = reward.buffType = getBuffTypeByString(reward.value1);
}

vqGameResourceData vqGameDataRewardManager::getRewardAsset(std::span<const int> rewards) const {
    vqGameResourceData sum;
    for (int index : rewards)
        if (auto reward = getCommonGameDataByIndex(index))
            sum += reward->asset;
    return sum;
}

bool Reward::needsServer() const { return kind == Buff || (kind == Item && gamedata::isCell(slot)); }

int getRewadTypeByString(std::string_view name) {
    constexpr std::string_view names[] = {"item", "asset", "buff", "skin"};
    return placeOf(name, names) + 1;
}

vqGameResourceData getAssetByAssetId(std::string_view id, int64_t amount, int& slot) {
    vqGameResourceData bundle;
    slot = placeOf(id, gamedata::assetNames);
    bundle.setValue(slot, amount);
    return bundle;
}

int getBuffTypeByString(std::string_view name) {
    constexpr std::string_view items[] = {
        "Heart_NoSpend",       "Heart_SpeedUp",      "Coin_RewardUp",  "RocketIceCream_Additional",
        "EnergyDrink_PowerUp", "MarroWatch_PowerUp", "Hammer_PowerUp", "RocketIceCream_NoSpend"};
    constexpr std::string_view events[] = {"BUFF_TYPE_STAGE_FAIL_COIN", "BUFF_TYPE_BUY_TURN_SALE",
                                           "BUFF_TYPE_RANDOM_ROCKET", "BUFF_TYPE_MORE_MARRO_WATCH",
                                           "BUFF_TYPE_HEART_NO_SPEND_EVENT"};
    constexpr std::string_view skins[] = {
        // after "Buffskin_Chr_"
        "001_Skin_2",  "001_Skin_03", "001_Skin_04", "001_Skin_05", "001_Skin_10", "010_Skin_2",  "010_Skin_03",
        "012_Skin_2",  "012_Skin_03", "013_Skin_2",  "013_Skin_03", "032_Skin_03", "032_Skin_04", "032_Skin_05",
        "032_Skin_06", "032_Skin_07", "007_Skin_2",  "007_Skin_03", "007_Skin_05", "007_Skin_10", "004_Skin_2",
        "004_Skin_03", "024_Skin_03", "016_Skin_03", "002_Skin_2",  "002_Skin_03", "011_Skin_2",  "011_Skin_03",
        "019_Skin_2",  "019_Skin_03", "005_Skin_2",  "005_Skin_03", "029_Skin_03", "029_Skin_04", "028_Skin_03",
        "028_Skin_04", "006_Skin_2",  "006_Skin_03", "022_Skin_2",  "022_Skin_03", "014_Skin_2",  "014_Skin_03",
        "021_Skin_2",  "021_Skin_03", "027_Skin_2",  "015_Skin_2",  "015_Skin_03", "023_Skin_2",  "023_Skin_03",
        "035_Skin_2",  "035_Skin_03", "036_Skin_2",  "036_Skin_03", "033_Skin_2",  "033_Skin_03", "008_Skin_2",
        "008_Skin_03", "020_Skin_2",  "020_Skin_03", "017_Skin_2",  "017_Skin_03", "009_Skin_2",  "009_Skin_03",
        "003_Skin_2",  "003_Skin_03", "037_Skin_03"};
    constexpr std::string_view skin = "Buffskin_Chr_";
    if (int place = placeOf(name, items); place >= 0)
        return place;
    if (int place = placeOf(name, events); place >= 0)
        return BUFF_STAGE_FAIL_COIN + place;
    int place = name.starts_with(skin) ? placeOf(name.substr(skin.size()), skins) : -1;
    return place < 0 ? -1 : BUFF_FIRST_SKIN + place;
}
