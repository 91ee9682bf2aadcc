#include "shop/rewards/action_fly_asset.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "canvas/picture.h"
#include "engine/lib.h"
#include "engine/screen_metrics.h"
#include "engine/spine_sprite.h"
#include "framework/kit/asset_icon.h"
#include "framework/kit/figures.h"
#include "framework/kit/heights.h"
#include "gamedata/rewards.h"
#include "gamedata/units.h"
#include "shop/rewards/grants.h"

using namespace canvas;

namespace {
using enum vqGameResourceData::Slot;
using Reward = vqGameDataReward;

vqGameResourceData flying;

Vec2 somewhere(float fromShare, float toShare) { // of the window
    const Vec2 window = app::window();
    return {window.x * vqLib::lookFloat(fromShare, toShare), window.y * vqLib::lookFloat(fromShare, toShare)};
}

std::optional<float> counterX(int mode, int slot) {
    if (mode == vqActionFlyAsset::ToShop)
        return slot == Star || slot == Coin ? 70 : gamedata::isCell(slot) ? std::optional(1280) : std::nullopt;
    return slot == Heart ? 295 : slot == Coin ? 603 : slot == Star ? std::optional(975) : std::nullopt;
}

struct Way {
    Vec2 bend, end;
};

Way wayOf(int mode, int slot, int kind, int index, int count) {
    const Vec2 window = app::window(), near = somewhere(0.2f, 0.3f), far = somewhere(0.7f, 0.8f);
    const float scale = getGameUiScale();
    const Vec2 edge{window.x,
                    count == 1 ? window.y / 2 : window.y / 10 * (1 + float(index) * vqLib::lookFloat(0.9f, 1.1f))};
    if (mode != vqActionFlyAsset::ToShop && mode != vqActionFlyAsset::ToTown)
        return {{}, edge};
    if (kind == Reward::Skin) // to the book
        return {mode == vqActionFlyAsset::ToTown ? near : Vec2{},
                Vec2{vqLib::lookFloat(270, 449), vqLib::lookFloat(60, 259)} * scale};
    if (const std::optional<float> x = kind == Reward::Asset ? counterX(mode, slot) : std::nullopt)
        return {near, {*x * scale, window.y - 58 * scale}};
    return {far, edge};
}

Ptr<Node> scaled(Ptr<Node> icon, float scale) {
    if (icon)
        icon->setScale(scale * getGameUiScale());
    return icon;
}

Ptr<Node> iconOf(int slot, int kind, const Reward* row) {
    if (kind == Reward::Asset)
        return scaled(makeAssetSprite(slot), gamedata::isCell(slot) ? 0.3f : 1);
    if (kind != Reward::Skin)
        return slot == Heart ? scaled(Picture::load("ui/Icn_L_hartbuff.png"), 1) : nullptr;
    const vqGameDataUnit* wearer = row ? vqGameDataUnitManager::the().getCommonGameDataByIndex(row->value2) : nullptr;
    return wearer ? scaled(framework::makeFigure(wearer->spriteId, wearer->atlas, "Idle_Front", row->value1), 0.3f)
                  : nullptr;
}
}

void vqActionFlyAsset::flyAll(Node& parent, Mode mode, std::span<const Gain> gains) {
    int index = 0;
    for (const Gain& gain : gains) {
        auto* flight = parent.add(build<vqActionFlyAsset>(), framework::coverHeight);
        flight->initAction(mode, gain.slot, gain.kind, gain.start, index++, int(gains.size()), gain.row);
        flight->m_slot = gain.slot;
        flight->m_amount = gain.amount;
        flying.addValue(gain.slot, gain.amount);
    }
}

int64_t vqActionFlyAsset::inTheAir(int assetSlot) { return flying.getValue(assetSlot); }

void vqActionFlyAsset::land() { flying.addValue(m_slot, -std::exchange(m_amount, 0)); }

void vqActionFlyAsset::initAction(int mode, int assetSlot, int kind, Vec2 start, int index, int count,
                                  const Reward* rewardRow) {
    if (kind == -1 || kind == Reward::Item)
        kind = Reward::Asset;
    const Way way = wayOf(mode, assetSlot, kind, index, count);
    fly(iconOf(assetSlot, kind, rewardRow), start, way.bend, way.end);
}

void vqActionFlyAsset::initActionShopEventIcon(Ptr<Node> icon) {
    const float scale = getGameUiScale();
    fly(scaled(std::move(icon), 0.3f), app::window() * 0.5f, somewhere(0.2f, 0.3f),
        {395 * scale, app::window().y - 120 * scale});
}

void vqActionFlyAsset::fly(Ptr<Node> icon, Vec2 from, Vec2 bend, Vec2 to) {
    if (!icon)
        return start(leaveParent()); // in the next step: it may not have a parent yet
    add(std::move(icon));
    setPosition(from);
    start(inOrder({curveTo(somewhere(0.4f, 0.6f), bend, to, seconds), call([this] { endFly(); })}));
}

void vqActionFlyAsset::endFly() {
    land();
    clear();
    m_sparkle = add(framework::makeFigure("spine_fx/Twinkle", "spine_fx/Images_FX", "Twinkle"));
    m_sparkle->setLoop(false);
    m_sparkle->setScale(getGameUiScale());
    updateEachStep();
}

void vqActionFlyAsset::update(float) {
    if (framework::hasPlayed(m_sparkle.get()))
        leave();
}
