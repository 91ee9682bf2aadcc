// What keeps the main screen up to date: marks, clocks, offers, and the next stage of a challenge.
#include "canvas/app.h"
#include "engine/menu_item.h"
#include "engine/screen_metrics.h"
#include "events/challenge/season.h"
#include "events/tickets/layer_season_ticket_info.h"
#include "events/timed/label_event_timer.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/status_texts.h"
#include "gamedata/string_table.h"
#include "net/network.h"
#include "net/requests.h"
#include "net/server_news.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/season_ticket_manager.h"
#include "progress/time_actions.h"
#include "shop/fortune/fortune.h"
#include "ui/game_ui_main.h"
#include "ui/main_faces.h"

using namespace canvas;
using ui::Face;

namespace {
constexpr int ticketHeight = 1000;
constexpr float markSeconds = 0.5f;
constexpr float askingSeconds = 5;                                    // at least, between two questions for the events
enum ShopEventState { NoShopEvent, ShopEventRuns, ShopEventRunsToo }; // others change nothing
}

void vqGameUiMain::update(float dt) {
    if (m_drawnEventChanges != player().gameEventChanges)
        initEventMenu();
    updateNewMark(dt);
    updateEventMenu(dt);
    checkAndShowFreeCoinAlert();
    updateShopEvent();
    updateDailyInfo();
    updateDailyQuestInfo();
    checkForChallgengeMode();
}

void vqGameUiMain::updateNewMark(float dt) {
    m_untilMarks -= dt;
    if (m_untilMarks > 0)
        return;
    m_untilMarks = markSeconds;
    const vqGameProgressData& progress = player();
    m_giftBox->widgets.show(Face::Mark, g_news.giftSize > 0);
    m_dailyQuest->widgets.show(Face::Mark,
                               progress.isCanReceiveDailyQuest() || progress.isExistCanReceiveRewardAchievement());
    m_collection->widgets.show(Face::Mark, progress.isExistCollectionForNew());
    m_collection->widgets.show(Face::RewardMark, progress.isExistBuildingReward());
}

// An event that has run out keeps its icon until the server sends a list without it.
void vqGameUiMain::updateEventMenu(float dt) {
    bool oneEnded = false;
    for (const EventIcon& icon : m_eventIcons) {
        oneEnded |= !events::isRunning(icon.event);
        icon.face->setTime(events::timeLeft(icon.event));
    }
    m_untilAskingForEvents = std::max(0.f, m_untilAskingForEvents - dt);
    if (!oneEnded || m_untilAskingForEvents > 0 || vqNetwork::the().isWaitingFor(net::Request::ActionUpdate))
        return;
    m_untilAskingForEvents = askingSeconds;
    netSendActionUpdate("game_event");
}

bool vqGameUiMain::isNeedShowFreeCoinAlert() { return player().getAdWatchData().isCanSeeAd(ad::ShopFreeCoins); }

void vqGameUiMain::checkAndShowFreeCoinAlert() {
    const bool wanted = isNeedShowFreeCoinAlert();
    if (wanted && !m_freeCoinBubble) {
        const float scale = getGameUiScale();
        vqMenuItemSprite* bubble =
            makeMenu(m_topMenu, ui::makeFreeCoinBubble(), FreeCoins, app::window() - Vec2{464, 345} * scale,
                     [this](Button& clicked) { menuCallback(clicked.z()); });
        bubble->setAnchor({0, 0});
        bubble->setScale(scale);
        m_freeCoinBubble = bubble;
    } else if (!wanted && m_freeCoinBubble) {
        m_freeCoinBubble->leave();
        m_freeCoinBubble = nullptr;
    }
}

void vqGameUiMain::updateShopEvent() {
    const int state = g_server.shopEventState;
    if (state == NoShopEvent || state == ShopEventRuns || state == ShopEventRunsToo)
        m_shopEventRuns = state != NoShopEvent;
    m_shop->widgets.show(Face::Sale, m_shopEventRuns);
}

void vqGameUiMain::updateDailyInfo() {
    if (!m_dailyReward)
        return;
    m_dailyReward->setTime(getRemainDailyRewardString());
    const bool waits = vqTimeActionManager::the().remainDailyRewardTime < 0; // a card, or the server's answer
    m_dailyReward->widgets.show(Face::Plate, !waits || !shop::hasDrawnToday());
}

void vqGameUiMain::updateDailyQuestInfo() {
    if (!m_dailyQuest)
        return;
    m_dailyQuest->setTime(getRemainDailyQuestTimeString());
    m_dailyQuest->widgets.show(Face::Plate, vqTimeActionManager::the().remainDailyQuestTime >= 0); // a server told it
}

void vqGameUiMain::checkForChallgengeMode() {
    framework::ChallengeRun& run = vqGame::the().challenge().run;
    run.reportNews();
    if (!run.isNextStageDue())
        return;
    if (challenge::refuseAfterSeason(*this))
        return run.leave();
    run.goOn();
    vqGame::the().startPuzzleUi(false);
}

void vqGameUiMain::checkAndUpdateMenuItem() {
    initShopMenu();
    checkAndUpdateSeasonTicketInfo();
}

void vqGameUiMain::checkAndUpdateSeasonTicketInfo() {
    const std::vector<vqSeasonTicket>& tickets = vqSeasonTicketManager::the().getSeasonTicketList();
    if (tickets.size() == m_ticketPanels.size() && m_drawnTicketChanges == g_news.seasonTicketChanges)
        return;
    m_drawnTicketChanges = g_news.seasonTicketChanges;
    for (Node* panel : std::exchange(m_ticketPanels, {}))
        panel->leave();
    const float scale = getGameUiScale();
    for (const vqSeasonTicket& ticket : tickets) {
        Node* panel = add(build<vqLayerSeasonTicketInfo>(ticket.getUniqueId()), ticketHeight);
        panel->setScale(scale);
        panel->setPosition({(295 + 132 * float(m_ticketPanels.size())) * scale, app::window().y - 170 * scale});
        m_ticketPanels.push_back(panel);
    }
}
