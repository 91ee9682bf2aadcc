#include "shop/rewards/layer_reward_list.h"
#include "canvas/picture.h"
#include "framework/kit/asset_icon.h"
#include "gamedata/rewards.h"
#include "gamedata/string_table.h"
#include "shop/rewards/grants.h"

using namespace canvas;

namespace {
using enum vqGameResourceData::Slot;

struct Shown {
    Ptr<Node> icon;
    int64_t amount = 0;
    float scale = 1;
};

Shown shownOf(const vqGameDataReward& row) {
    const std::string file = row.rewardIcon + ".png";
    if (row.kind == vqGameDataReward::Item || row.kind == vqGameDataReward::Buff)
        return {Picture::find(file), row.value2, 0.78f}; // as large as a coin, and clear of the amount
    if (row.kind != vqGameDataReward::Asset)
        return {};
    for (const int slot : {Heart, Coin, Star})
        if (row.asset.getValue(slot) > 0)
            return {makeAssetSprite(slot), row.asset.getValue(slot)};
    return row.rewardIcon.empty() ? Shown{} : Shown{Picture::find(file), row.value2, 0.6f};
}

std::vector<vqGameDataReward> addedUp(std::span<const int> rewards) { // what is alike stands there once
    std::vector<vqGameDataReward> sums;
    for (const int reward : shop::thoseToBeHad(rewards)) {
        const vqGameDataReward* row = vqGameDataRewardManager::the().getCommonGameDataByIndex(reward);
        if (!row)
            continue;
        const auto isAlike = [row](const vqGameDataReward& sum) {
            return row->slot >= 0 && sum.kind == row->kind && sum.slot == row->slot;
        };
        if (const auto sum = std::ranges::find_if(sums, isAlike); sum != sums.end()) {
            sum->asset += row->asset;
            sum->value2 += row->value2;
        } else
            sums.push_back(*row);
    }
    return sums;
}
}

void vqLayerRewardList::initLayerRewardList(std::span<const int> rewards, int spacing, float alpha) {
    setAnchor({0, 0});
    int width = 0;
    for (const vqGameDataReward& sum : addedUp(rewards)) {
        showReward(sum, {float(width + spacing / 2), 0}, alpha);
        width += spacing;
    }
    setSize({float(width), 200});
}

void vqLayerRewardList::showReward(const vqGameDataReward& row, Vec2 at, float alpha) {
    const auto put = [opacity = vqColorF::byte(alpha)](Node& on, Ptr<Node> node, Vec2 place) {
        node->setOpacity(opacity);
        node->setPosition(place);
        return on.add(std::move(node), 1);
    };
    const Shown shown = shownOf(row);
    if (shown.icon) {
        put(*this, shown.icon, at)->setScale(shown.scale);
        if (row.isUp)
            put(*shown.icon, Picture::load("ui/Icn_L_up.png"), {50, 20});
    }
    if (shown.amount <= 0 || m_hidesAmounts)
        return;
    const std::string amount = row.kind == vqGameDataReward::Buff
                                   ? vqStringManager::the().format("msg_time_minute", shown.amount)
                                   : std::to_string(shown.amount);
    vqLabelShadow* label = add(framework::makeLabel(amount, 48, m_ink), 1);
    label->setPosition({at.x, at.y - 70});
    label->setAlpha(alpha);
}
