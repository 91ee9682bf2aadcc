#include "app/running_game.h"
#include "canvas/app.h"
#include "devtools/game_log.h"
#include "engine/bgm.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "engine/state_manager.h"
#include "framework/challenge.h"
#include "framework/game.h"
#include "framework/scenes/state_loading.h"
#include "net/network.h"
#include "net/own_server.h"
#include "net/requests.h"
#include "platform/analytics.h"
#include "progress/save.h"
#include "progress/time_actions.h"
#include "puzzle/flow/stage_flow.h"
#include "town/game_main_progress.h"

namespace app {
namespace {
void goAway() { // perhaps for good
    vqBGM::the().pause();
    if (vqGame* game = vqGame::ifAny(); game && game->getCurrentStageProgressPuzzle())
        puzzle::keepWhatWasPlayed();
}

void end() {
    if (!vqGame::ifAny())
        return;
    const bool isRead = vqStateManager::the().getCurrentState() != "st_loading";
    if (isRead && vqSave::the().isExistSaveFile()) { // one that was deleted stays so
        vqGame::the().challenge().run.reportNews();  // also behind a page that hides the next scene's loading
        vqSave::the().saveGame(false);
    }
    if (!IS_SINGLE_MODE)
        vqNetwork::the().sendOff();
}

void comeBack() {
    vqBGM::the().resume();
    g_requireInitTimeActionManager = g_isNeedResetTimeCheck = true; // time went on without the game
    g_appStartTime = vqLib::getTimeMilliSec();
    vqEngineRoot::the().updateFirebaseRemoveConfigValue();
}
}

RunningGame::RunningGame(const net::ServerChoice& choice) {
    engine::settings::load();
    m_server = net::useServer(choice);
    constexpr const char* build = "_Distribution"; // what kind of build this is
    vqLogger::the().setLogLevel(vqLogger::All);
    vqLogger::the().log(vqLogger::Trace, build);
    vqLogger::the().setLogLevel(vqLogger::Error);
    vqGameLog::the().addLog(build);
    initAnalytics("", 120);
    setUseAnalytics(true);
    analyticsSetTag("");
    canvas::app::onBackground(goAway);
    canvas::app::onForeground(comeBack);
    canvas::app::onEnd(end);
}

RunningGame::~RunningGame() = default;

canvas::Ptr<canvas::Scene> RunningGame::firstScene() { return vqStateLoading::createScene(); }
}
