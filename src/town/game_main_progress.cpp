#include "town/game_main_progress.h"
#include "engine/lib.h"
#include "framework/game.h"
#include "framework/tutorial.h"
#include "gamedata/config.h"
#include "net/network.h"
#include "net/requests.h"
#include "progress/buffs.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/season_ticket_manager.h"
#include "progress/time_actions.h"
#include "script/game_script_manager.h"
#include "story/cinema_mode.h"
#include "town/units/map_unit_manager.h"

void vqGameMainProgress::init() {
    vqTimeActionManager::the().init();
    vqBuffManager::the().init();
    vqSeasonTicketManager::the().init();
    player().openLaterChapters();
    if (!player().getGameEventDataList().empty()) // a stage may have outlasted one, or the clock was set
        netSendActionUpdate("game_event");
}

void vqGameMainProgress::initGameScript() {
    vqGameScriptManager& script = vqGameScriptManager::the();
    script.init();
    script.loadGameScript();
    vqDateData& clock = player().currentDate;
    clock.day = 1;
    clock.hour = clock.minute = 0;
    script.call("init_ai_manager");
    script.call("init_weather");
    m_lastDay = clock.day;
    changeGameDay();
    script.call("first_run_ai_manager");
}

void vqGameMainProgress::clearGameScript() { vqGameScriptManager::the().clear(); }

void vqGameMainProgress::update(float dt) {
    vqNetwork::the().update(dt);
    vqGameProgressData& progress = player();
    progress.updateGameProgressData();
    if (vqMapUnitManager* units = vqGame::the().getMapUnitManager())
        units->update(dt);
    if (isCinemaSceneMode())
        return;
    vqBuffManager::the().update(dt);
    vqSeasonTicketManager::the().update(dt);
    checkAndAutoSaveGame();
    progressDay(dt);
    if (std::exchange(g_isNeedResetTimeCheck, false))
        init();
}

void vqGameMainProgress::checkAndAutoSaveGame() {
    if (vqTutorial::the().isTutorialMode())
        return;
    vqSave& save = vqSave::the();
    const int64_t now = vqLib::getTimeMilliSec(), reserved = save.getReservedSaveTimeMs();
    const auto sinceLast = now - save.getLastSaveGameMs();
    if ((reserved > 0 && reserved <= now) || sinceLast >= 60'000 || sinceLast < 0) // the clock was set back
        save.saveGame(false);
}

void vqGameMainProgress::progressDay(float dt) {
    vqDateData& clock = player().currentDate;
    m_seconds += dt * 3600 / float(vqGameDataConfig::the().getGameHourPerRealSec(clock.hour));
    if (m_seconds < 60)
        return;
    clock.addSeconds(int(m_seconds));
    m_seconds -= int(m_seconds);
    if (std::exchange(m_lastMinute, clock.minute) != clock.minute)
        changeGameMinute();
    if (std::exchange(m_lastDay, clock.day) != clock.day)
        changeGameDay();
}

void vqGameMainProgress::changeGameDay() { vqGameScriptManager::the().call("change_game_day"); }
void vqGameMainProgress::changeGameMinute() { vqGameScriptManager::the().update(); }
