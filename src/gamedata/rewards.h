// Everything that can be won: whoever grants something names rows of this table.
#pragma once
#include "gamedata/assets.h"
#include "gamedata/table.h"

struct vqGameDataReward : vqGameDataCommon {
    enum Kind { None, Item, Asset, Buff, Skin };
    int kind = None;
    std::string value1; // which asset or buff
    int value2 = 0;     // how many, or for how many minutes
    int value3 = 0, value4 = 0, value5 = 0, value6 = 0, value7 = 0, value8 = 0, value9 = 0, value10 = 0, value11 = 0;
    std::string rewardDescId, dailyDescId, rewardIcon, skinAbility;
    bool isUp = false;
    vqGameResourceData asset; // of items and assets
    int slot = -1;            // its slot, or the type of the buff
    int buffType = -1;

    bool needsServer() const; // it runs on the server's clock, or starts what does
};

class vqGameDataRewardManager : public gamedata::Table<vqGameDataReward>, public vqSingleton<vqGameDataRewardManager> {
public:
    vqGameDataRewardManager();
    vqGameResourceData getRewardAsset(std::span<const int> rewards) const; // the sum of them

private:
    void rowRead(vqGameDataReward&, int row) override;
};

int getRewadTypeByString(std::string_view name);
vqGameResourceData getAssetByAssetId(std::string_view id, int64_t amount, int& slot); // slot -1: no such asset
int getBuffTypeByString(std::string_view name);                                       // -1: no such buff
