// All managers of the game, once. They are made in this order and end in the opposite one.
#include "canvas/app.h"
#include "devtools/debug_overlay.h"
#include "devtools/game_log.h"
#include "engine/bgm.h"
#include "engine/measuring.h"
#include "engine/screen_metrics.h"
#include "framework/boosts.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/kit/screen_notification_manager.h"
#include "framework/stage_requests.h"
#include "framework/tutorial.h"
#include "gamedata/stages.h"
#include "gamedata/string_table.h"
#include "gamedata/tables.h"
#include "net/login_manager.h"
#include "net/network.h"
#include "net/px_log.h"
#include "net/server_news.h"
#include "net/server_settings.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/season_ticket_manager.h"
#include "progress/time_actions.h"
#include "script/game_script_manager.h"
#include "shop/store/purchase.h"
#include "story/cinema_mode.h"
#include "story/image_subtitle_data_manager.h"

// A member may use those above it while it is made and while it ends, because they are made
// earlier and destroyed later. Moving a line changes both.
struct vqGame::Managers {
    vqSave save;
    vqStringManager texts;
    vqPopupWindowManager popups;
    vqBGM music;
    vqScreenNotificationManager notices;
    gamedata::Tables tables; // one manager for each sheet
    vqGameLog log;
    vqPXLog reports;
    vqGameScriptManager scripts;
    vqTutorial tutorial;
    vqTimeActionManager timers;
    vqNetwork network;
    vqLoginManager logins;
    vqBuffManager buffs;
    vqSeasonTicketManager tickets;
    vqPurchase purchases;
    vqImageSubtitleDataManager subtitles;

    framework::StageRequests stageRequests;
    framework::Challenge challenge;
    framework::Boosts boosts;
};

namespace {
void forgetLogin() { // what the last player was told is not for the next one
    g_news = {};
    g_server = {};
    g_limits = {};
    g_storyRequests = {};
    // True is the starting value, so a player for whom it was switched off doesn't leave it off
    // for the next one.
    IS_ENERGY_CELL_ON = true;
}
}

vqGame::vqGame()
    : m_managers(std::make_unique<Managers>())
    , m_stage(std::make_unique<vqGameDataStage>()) {
    // Runs after the managers have been made, so whatever their constructors put into these
    // globals is reset as well.
    forgetLogin();
}

// Stands here because unique_ptr needs the whole of Managers to delete it.
vqGame::~vqGame() = default;

framework::StageRequests& vqGame::stageRequests() { return m_managers->stageRequests; }
framework::Challenge& vqGame::challenge() { return m_managers->challenge; }
framework::Boosts& vqGame::boosts() { return m_managers->boosts; }

// Only these three managers are replaced; the others live on through a restart. Signing in comes
// after all the resets, so they can't wipe out what it brings.
void vqGame::init() {
    checkMemory("vqGame::init ss");
    m_managers->stageRequests = {}; // a restart may come in the middle of a challenge, or with another player
    m_managers->challenge = {};
    m_managers->boosts = {};
    forgetLogin();
    resetGameData();
    signInUnlessDeclined();
    checkMemory("vqGame::init ee");
}

void vqGame::resetGameData() {
    // Both must be cleared before the tables are read again, or they would point at rows that are
    // gone.
    m_puzzle = nullptr; // rows of the old sheets
    m_defense = nullptr;
    m_managers->tables.init();
    m_managers->subtitles.init();
}

// Each overlay has its own flag in the save, so one, both or neither may appear, with the log one
// step above the info. In a window 1280 high with a scale of 1, the info is placed at y 1180 and
// the log at 100.
void vqGame::initShowDebugInfo(canvas::Node* layer, int z) {
    const vqSave& save = m_managers->save;
    if (save.isShowDebug(vqSave::ShowsInfo))
        layer->add(canvas::build<vqLabelDebugInfo>(), z)
            ->setPosition({0, canvas::app::window().y - 100 * g_defaultScale.y});
    if (save.isShowDebug(vqSave::ShowsLog))
        layer->add(canvas::build<vqLayerDebugScreenLog>(), z + 1)->setPosition({0, 100 * g_defaultScale.y});
}
