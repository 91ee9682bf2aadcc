#include "framework/kit/layer_game_asset.h"
#include "canvas/app.h"
#include "framework/game.h"
#include "framework/kit/status_texts.h"
#include "framework/kit/texts.h"
#include "framework/tutorial.h"
#include "gamedata/string_table.h"
#include "progress/buffs.h"
#include "progress/save.h"
#include "shop/hearts/window_heart_default.h"
#include "shop/layer_asset_heart.h"
#include "shop/products.h"
#include "shop/rewards/action_fly_asset.h"
#include "shop/store/window_shop.h"

using namespace canvas;
using namespace framework;

namespace {
using enum vqGameResourceData::Slot;
enum { Amount = 1, Plus };
constexpr float wordsY = 38;
constexpr Ink digits{{255, 255, 255}, {61, 145, 174}, 3};
}

bool vqLayerGameAsset::init(int asset, bool opensShop) {
    m_asset = asset;
    m_opensShop = opensShop;
    if (opensShop || asset == Heart || asset == Star || asset == Energy)
        listen(Finger{.began = [this](const Touch& touch) { return tapped(touch); }, .moved = {}, .ended = {}});

    m_widgets.start(this, {});
    const char* back = opensShop && asset != Star ? "ui/board_main_ui_menu02.png"
                       : asset == Energy          ? "ui/board_main_ui_menu00.png"
                                                  : "ui/board_main_ui_menu01.png";
    setSize(m_widgets.add(picture(back).anchor(0, 0).z(0))->size());
    if (asset == Heart)
        showHearts(false);
    else {
        const bool plus = opensShop && asset != Energy;
        const float right = (asset == Star || asset == Energy ? 200 : 250) + (plus ? 20.f : 0);
        m_widgets.add(icon(asset).at(0, 42));
        m_widgets.add(label("", 40, digits).right().at(right, wordsY).fit(right - 60).as(Amount));
        if (plus)
            m_widgets.add(picture("ui/Icn_Plus_S.png").anchor(0, 0).at(right + 9, 12).z(2).as(Plus));
    }
    m_shown = m_counted = countedAmount();
    updateAmount(0);
    updateEachStep();
    if (opensShop && asset == Star) {
        const auto showPlus = [this] { m_widgets.show(Plus, shop::sellsStars()); };
        showPlus();
        every(0.5f, showPlus);
    }
    return true;
}

void vqLayerGameAsset::showHearts(bool infinite) {
    m_infinite = infinite;
    if (m_hearts)
        m_hearts->leave();
    m_hearts = add(build<vqLayerAssetHeart>(infinite));
    m_hearts->setPosition({0, 42});
    m_widgets.remove(Amount);
    m_widgets.add(label("", 40, digits).at(160, wordsY).fit(190).as(Amount));
}

void vqLayerGameAsset::update(float dt) {
    if (m_asset == Heart && bool(vqBuffManager::the().endlessHearts()) != m_infinite)
        showHearts(!m_infinite);
    updateAmount(dt);
}

int64_t vqLayerGameAsset::countedAmount() const {
    return vqSave::the().getAsset(m_asset) - vqActionFlyAsset::inTheAir(m_asset);
}

void vqLayerGameAsset::updateAmount(float dt) {
    if (m_asset == Energy)
        return m_widgets.setText(Amount, textOf("bar_energy"));
    const int64_t counted = countedAmount();
    if (std::exchange(m_counted, counted) != counted)
        m_gathered = 0; // a gain that was just credited may take off in the next step
    if (isUpdateShowNumber(dt, m_gathered))
        updateShowNumber(m_shown, counted);
    if (m_asset != Heart)
        return m_widgets.setText(Amount, number_fmt(m_shown, ' '));
    m_hearts->setHeartSize(m_shown);
    m_widgets.setText(Amount, heartTime());
}

std::string vqLayerGameAsset::heartTime() const {
    const vqBuff* buff = m_infinite ? vqBuffManager::the().endlessHearts() : nullptr;
    return buff ? getSmallTimeString(int64_t(buff->getRemainTime())) : getRemainHeartChargeString();
}

bool vqLayerGameAsset::tapped(const Touch& touch) {
    if (!visible() || vqTutorial::isRunning())
        return false;
    const bool opens = m_asset == Heart || m_asset == Energy ||
                       (m_opensShop && (m_asset == Coin || (m_asset == Star && shop::sellsStars())));
    if (opens && Rect{0, 0, size().x, size().y}.contains(toLocal(touch.at))) {
        g_isClickedAssetShop = true;
        vqGame::the().playSound("sound/UI_General_Open", "mp3");
        if (m_asset == Heart || m_asset == Energy)
            vqWindowHeartDefault::make(parent(2),
                                       m_asset == Heart ? vqWindowHeartDefault::Hearts : vqWindowHeartDefault::Cells);
        else
            vqWindowShop::make(parent(2), modalHeight, m_asset == Star ? vqWindowShop::Star : vqWindowShop::Normal);
    }
    return true;
}
