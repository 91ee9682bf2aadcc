#include "gamedata/shop.h"
#include "gamedata/draw.h"

namespace {
using gamedata::into, gamedata::Column, gamedata::amountInto;

using Shop = vqGameDataShop;
constexpr Column<Shop> shopColumns[] = {
    {"type", into<&Shop::type>},
    {"type_param1", into<&Shop::typeParam1>},
    {"box_size_type", into<&Shop::boxSizeType>},
    {"base_price", into<&Shop::basePrice>},
    {"shop_title", into<&Shop::shopTitle>},
    {"shop_desc", into<&Shop::shopDesc>},
    {"desc_id", into<&Shop::descId>},
    {"title_text", into<&Shop::titleText>},
    {"title_animation", into<&Shop::titleAnimation>},
    {"title_spine_type", into<&Shop::titleSpineType>},
    {"title_image", into<&Shop::titleImage>},
    {"title_spine_atlas", into<&Shop::titleSpineAtlas>},
    {"title_bar_res", into<&Shop::titleBarRes>},
    {"character_index", into<&Shop::characterIndex>},
    {"skin_id", into<&Shop::skinId>},
    {"ios_iap_id", into<&Shop::iosIapId>},
    {"gp_iap_id", into<&Shop::iapId>},
    {"price_coin", amountInto<&Shop::priceCoin, vqGameResourceData::Coin>},
    {"get_coin", amountInto<&Shop::getCoin, vqGameResourceData::Coin>},
    {"is_2x", gamedata::setByOne<&Shop::is2x>},
    {"spawn_condition1", into<&Shop::spawnCondition1>},
    {"spawn_condition2", into<&Shop::spawnCondition2>},
    {"spawn_condition3", into<&Shop::spawnCondition3>},
    {"timelimit_hour", into<&Shop::timelimitHour>},
    {"duration_hour", into<&Shop::durationHour>},
    {"timelimit_desc", into<&Shop::timelimitDesc>},
    {"timelimit_image", into<&Shop::timelimitImage>},
    {"ad_limit_num_day", into<&Shop::adLimitNumDay>},
    {"reward_index", into<&Shop::rewardIndex>},
};

using Daily = vqGameDataDailyReward;
constexpr Column<Daily> dailyColumns[] = {
    {"icon_id", into<&Daily::iconId>},
    {"spine_card", into<&Daily::spineCard>},
    {"title_msg_id", into<&Daily::titleMsgId>},
    {"from_month", into<&Daily::fromMonth>},
    {"from_day", into<&Daily::fromDay>},
    {"to_month", into<&Daily::toMonth>},
    {"to_day", into<&Daily::toDay>},
};
}

vqGameDataShopManager::vqGameDataShopManager()
    : Table("shop_ad", shopColumns) {}

void vqGameDataShopManager::init() {
    m_iapIds.clear();
    Table::init();
}

void vqGameDataShopManager::rowRead(Shop& shop, int) {
    if (!shop.iapId.empty())
        m_iapIds.push_back(shop.iapId);
}

const Shop* vqGameDataShopManager::getGameDataShopByIapId(std::string_view id) const {
    return id.empty() ? nullptr : first([&](auto& shop) { return shop.iapId == id; });
}

vqGameDataShopManager::Offers vqGameDataShopManager::getGameDataShopListByCharacterSkin(int character,
                                                                                        std::string_view skin) const {
    return all([&](auto& shop) { return shop.characterIndex == character && shop.skinId == skin; });
}

vqGameDataShopManager::Offers vqGameDataShopManager::getGameDataShopListSkin() const {
    return all([](auto& shop) { return !shop.skinId.empty(); });
}

bool Daily::isReceivedOrder(std::span<const int> receivedOrders, int order) {
    return std::ranges::count(receivedOrders, order) > 0;
}

std::vector<vqDailyRewardRewardData> Daily::getReceivableRewardDataList(std::span<const int> receivedOrders) const {
    std::vector<vqDailyRewardRewardData> left;
    for (auto& reward : rewards)
        if (!isReceivedOrder(receivedOrders, reward.order))
            left.push_back(reward);
    return left;
}

bool Daily::hasCardLeft(std::span<const int> receivedOrders) const {
    return std::ranges::any_of(getReceivableRewardDataList(receivedOrders), [](auto& left) { return left.weight > 0; });
}

int Daily::getDailyRewardRewardOrder(std::span<const int> receivedOrders) const {
    auto left = getReceivableRewardDataList(receivedOrders);
    int drawn = gamedata::drawByWeight(left, [](auto& reward) { return reward.weight; });
    return drawn < 0 ? -1 : left[drawn].order;
}

vqGameDataDailyRewardManager::vqGameDataDailyRewardManager()
    : Table("daily_reward", dailyColumns) {}

void vqGameDataDailyRewardManager::init() {
    m_cards.clear();
    Table::init();
}

void vqGameDataDailyRewardManager::rowRead(Daily& card, int row) {
    m_cards.push_back(card.index);
    for (int order = 0; order < int(card.rewards.size()); ++order) {
        auto column = "reward_" + std::to_string(order + 1);
        card.rewards[order] = {getSheetDataInt(row, column + "_index"), getSheetDataInt(row, column + "_prob"), order};
    }
}

vqDailyRewardRewardData vqGameDataDailyRewardManager::getGameDataDailyReward(int card, int order) const {
    auto row = getCommonGameDataByIndex(card);
    return row && order >= 0 && order < int(row->rewards.size()) ? row->rewards[order] : vqDailyRewardRewardData{};
}

int vqGameDataDailyRewardManager::getDailyRewardRewardOrder(int card, std::span<const int> receivedOrders) const {
    auto row = getCommonGameDataByIndex(card);
    return row ? row->getDailyRewardRewardOrder(receivedOrders) : -1;
}
