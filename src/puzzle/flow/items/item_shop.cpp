#include "puzzle/flow/items/item_shop.h"
#include "canvas/app.h"
#include "canvas/motion.h"
#include "framework/game.h"
#include "framework/stage_requests.h"
#include "gamedata/string_table.h"
#include "platform/video.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "puzzle/flow/items/window_buy_item.h"
#include "puzzle/flow/panel.h"
#include "shop/looks.h"
#include "shop/store/window_shop.h"
#include "ui/questions.h"

using namespace canvas;
using namespace framework;

namespace puzzle {
ItemShop::ItemShop()
    : m_video(std::make_unique<platform::Video>()) {}
ItemShop::~ItemShop() = default;

void ItemShop::drawBuyPopup(Item::Kind kind) {
    if (!m_popup)
        m_popup = openWindow<WindowBuyItem>(this, kind, [this](const Pack& pack) { choose(pack); });
}

bool ItemShop::closeBuyPopup() {
    const bool isOpen = m_popup && m_popup->parent();
    if (isOpen)
        m_popup->leave();
    return isOpen;
}

void ItemShop::choose(const Pack& pack) {
    if (!pack.price() || m_video->isRunning())
        return;
    const bool needsVideo = pack.row == tenOf(pack.kind).row;
    if (pack.isAffordable())
        return needsVideo ? watchFor(pack) : handOver(pack);
    if (!needsVideo)
        closeBuyPopup();
    vqGame::the().stageRequests().isShopOpen = true;
    vqWindowShop::make(parent(2), modalHeight, vqWindowShop::Normal);
}

void ItemShop::watchFor(const Pack& pack) {
    const bool isShown = m_video->show([this, pack](bool watched) {
        closeBuyPopup();
        if (!watched)
            return;
        player().getDailyQuestStaticsRef().addQuestCount(QUEST_COUNT_AD_WATCHED);
        handOver(pack);
    });
    if (!isShown)
        ui::tell(parent(2), textOf("msg_265"));
}

void ItemShop::handOver(const Pack& pack) {
    buy(pack);
    closeBuyPopup();
    drawBuyItemEffect(pack);
}

void ItemShop::drawBuyItemEffect(const Pack& pack) {
    Node* shade = add(build<ColorLayer>(Rgb{0, 0, 0}, uint8_t(178)));
    shade->start(inOrder({wait(1.5f), leaveParent()}));
    Widgets widgets;
    widgets.start(addPanel(*shade, app::window() / 2), {});
    widgets.add(shop::rays().scale(0.9f))->setOpacity(200);
    widgets.add(picture(pack.kind == Item::Hammer ? "ui/Icn_L_stageitemhem.png" : "ui/Icn_L_stageitem_buddy.png"));
    widgets.add(label("", 58, {{255, 255, 255}, {31, 31, 31}, 3}).at(100, -90), "x" + std::to_string(pack.count));
}
}
