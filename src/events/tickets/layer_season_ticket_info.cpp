#include "events/tickets/layer_season_ticket_info.h"
#include "events/tickets/window_season_ticket.h"
#include "framework/kit/layer_game_asset.h"
#include "framework/kit/texts.h"
#include "framework/tutorial.h"
#include "gamedata/shop.h"
#include "progress/season_ticket_manager.h"

using namespace canvas;
using namespace framework;

namespace {
enum { Time = 1 };

Ink inkOn(std::string_view image) {
    if (image == "ui/Icn_store_30day_01")
        return {{21, 111, 204}, white.text, 2};
    if (image == "ui/Icn_store_7day")
        return {{222, 43, 45}, white.text, 2};
    return {{255, 209, 65}, black.text, 2};
}
}

bool vqLayerSeasonTicketInfo::init(int64_t ticketId) {
    m_ticketId = ticketId;
    listen(Finger{.began = [this](const Touch& touch) { return onTouchBegan(touch); }, .moved = {}, .ended = {}});
    m_widgets.start(this, {});
    initUi();
    updateInfo();
    every(0.5f, [this] { updateInfo(); });
    return true;
}

void vqLayerSeasonTicketInfo::initUi() {
    const vqSeasonTicket* ticket = vqSeasonTicketManager::the().getObject(m_ticketId);
    const auto* row = ticket ? vqGameDataShopManager::the().getCommonGameDataByIndex(ticket->getShopIndex()) : nullptr;
    if (!row)
        return;
    setSize(m_widgets.add(picture((row->titleBarRes + ".png").c_str()).anchor(0, 0))->size());
    m_widgets.add(label("", 28, inkOn(row->titleBarRes)).at(63, 32).fit(105).z(2).as(Time));
}

void vqLayerSeasonTicketInfo::updateInfo() {
    if (const vqSeasonTicket* ticket = vqSeasonTicketManager::the().getObject(m_ticketId))
        m_widgets.setText(Time, getSmallTimeString(int64_t(ticket->getRemainTime())));
}

bool vqLayerSeasonTicketInfo::onTouchBegan(const Touch& touch) {
    if (!shown() || vqTutorial::isRunning())
        return false;
    if (parent(2) && Rect{0, 0, size().x, size().y}.contains(toLocal(touch.at))) {
        openWindow<vqWindowDescSeasonTicket>(parent(2));
        g_isClickedAssetShop = true;
    }
    return true;
}
