#include "puzzle/flow/items/item_shop.h"
#include "framework/game.h"
#include "framework/kit/questions.h"
#include "framework/kit/reward_video.h"
#include "framework/stage_requests.h"
#include "gamedata/string_table.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/flow/items/window_buy_item.h"
#include "puzzle/goods/stall.h"
#include "shop/store/window_shop.h"

using namespace canvas;
using namespace framework;

namespace puzzle {
ItemShop::ItemShop()
    : m_video(std::make_unique<framework::RewardVideo>()) {}
ItemShop::~ItemShop() = default;

void ItemShop::drawBuyPopup(Item::Kind kind) {
    if (!m_popup)
        m_popup = openWindow<WindowBuyItem>(this, kind, [this](const Deal& deal) { choose(deal); });
}

bool ItemShop::closeBuyPopup() {
    const bool isOpen = m_popup && m_popup->parent();
    if (isOpen)
        m_popup->leave();
    return isOpen;
}

void ItemShop::choose(const Deal& deal) {
    if (m_video->isRunning())
        return;
    if (deal.isAffordable())
        return deal.afterVideo ? watchFor(deal) : handOver(deal);
    if (!deal.afterVideo)
        closeBuyPopup();
    vqGame::the().stageRequests().isShopOpen = true;
    vqWindowShop::make(parent(2), modalHeight, vqWindowShop::Normal);
}

void ItemShop::watchFor(const Deal& deal) {
    m_video->show(*parent(), {}, [this, deal](bool earned) { earned ? handOver(deal) : void(closeBuyPopup()); });
}

void ItemShop::handOver(const Deal& deal) {
    if (deal.close())
        drawBuyItemEffect(*this, deal, 0);
    closeBuyPopup();
}
}
