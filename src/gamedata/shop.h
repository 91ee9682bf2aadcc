// What the shop offers for coins, money or a watched video, and the daily rewards.
#pragma once
#include "gamedata/assets.h"
#include "gamedata/table.h"

struct vqGameDataShop : vqGameDataCommon {
    std::string type, typeParam1, boxSizeType, basePrice, shopTitle, shopDesc, descId;
    std::string titleText, titleAnimation, titleSpineType, titleImage, titleSpineAtlas, titleBarRes;
    int characterIndex = 0;
    std::string skinId;          // empty: the offer is no skin
    std::string iosIapId, iapId; // how the store names it: the other platform's, and this one's
    vqGameResourceData priceCoin, getCoin;
    bool is2x = false;
    int spawnCondition1 = 0, spawnCondition2 = 0, spawnCondition3 = 0;
    int timelimitHour = 0, durationHour = 0;
    std::string timelimitDesc, timelimitImage;
    int adLimitNumDay = 0;
    std::vector<int> rewardIndex;
};

class vqGameDataShopManager : public gamedata::Table<vqGameDataShop>, public vqSingleton<vqGameDataShopManager> {
public:
    using Offers = std::vector<const vqGameDataShop*>;
    vqGameDataShopManager();
    void init() override;
    const std::vector<std::string>& getIapIdList() const { return m_iapIds; } // spare
    const vqGameDataShop* getGameDataShopByIapId(std::string_view id) const;
    Offers getGameDataShopListByCharacterSkin(int character, std::string_view skin) const;
    Offers getGameDataShopListSkin() const;

private:
    void rowRead(vqGameDataShop&, int row) override;
    std::vector<std::string> m_iapIds;
};

struct vqDailyRewardRewardData {
    int rewardIndex = -1, weight = 0, order = -1;
};

struct vqGameDataDailyReward : vqGameDataCommon {
    std::string iconId, spineCard, titleMsgId;
    int fromMonth = 0, fromDay = 0, toMonth = 0, toDay = 0;
    std::array<vqDailyRewardRewardData, 8> rewards;

    static bool isReceivedOrder(std::span<const int> receivedOrders, int order);
    std::vector<vqDailyRewardRewardData> getReceivableRewardDataList(std::span<const int> receivedOrders) const;
    bool hasCardLeft(std::span<const int> receivedOrders) const;
    int getDailyRewardRewardOrder(std::span<const int> receivedOrders) const; // drawn by weight; -1: nothing is left
};

class vqGameDataDailyRewardManager : public gamedata::Table<vqGameDataDailyReward>,
                                     public vqSingleton<vqGameDataDailyRewardManager> {
public:
    vqGameDataDailyRewardManager();
    void init() override;
    const std::vector<int>& getHoroscopeList() const { return m_cards; } // in the sheet's order
    vqDailyRewardRewardData getGameDataDailyReward(int card, int order) const;
    int getDailyRewardRewardOrder(int card, std::span<const int> receivedOrders) const;

private:
    void rowRead(vqGameDataDailyReward&, int row) override;
    std::vector<int> m_cards;
};
