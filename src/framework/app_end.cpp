#include "framework/app_end.h"
#include "canvas/app.h"
#include "engine/engine_root.h"
#include "framework/scenes/state_loading.h"
#include "gamedata/string_table.h"
#include "net/network_popup_listener.h"

void restartGame() { // at the end of this step: the running scene may still ask for another one
    canvas::app::post([] { canvas::app::show(vqStateLoading::createScene()); });
}
void exitGame() { canvas::app::quit(); }

void showMessageAndExitGame(const std::string& message) {
    static vqActionNetworkPopupListener ending;
    ending.initAction(vqActionNetworkPopupListener::Exit);
    vqEngineRoot::the().addMessageBox(textOf("msg_information"), message, textOf("msg_ok"), &ending);
}
