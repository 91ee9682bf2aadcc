/*
 * Ends or restarts the game when a button of a final box is clicked, by the kind that initAction
 * has stored; while that is None, a click does nothing.
 */
#include "net/network_popup_listener.h"
#include "engine/logger.h"
#include "framework/app_end.h"
#include "net/server_settings.h"

void vqActionNetworkPopupListener::initAction(Kind kind) {
    m_kind = kind;
    vqLogger::the().log(vqLogger::Debug, "vqActionNetworkPopupListener::initAction %d", int(kind));
}

void vqActionNetworkPopupListener::clickPopupWindow(int64_t, int button) {
    if (m_kind == Restart)
        restartGame();
    else if (m_kind == Update && button == firstButton) {
        vqEngineRoot::the().openUrl(UPDATE_URL);
        g_nextExitGame = true;
    } else if (m_kind != None)
        exitGame();
}
