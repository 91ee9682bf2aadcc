// The part of the start that a game server takes: login, server information, the player's id, access.
#include "engine/engine_root.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "framework/app_end.h"
#include "framework/kit/popup_window_manager.h"
#include "framework/scenes/state_loading.h"
#include "gamedata/string_table.h"
#include "net/login_manager.h"
#include "net/server_settings.h"
#include "platform/services.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using canvas::Json;

int vqStateLoading::request(int protocol, const Json& parameters, int serverKind) {
    const int sequence = vqNetwork::the().connect(protocol, parameters, serverKind, this);
    if (sequence < 0)
        setLoadingPhase(NoNetwork);
    return sequence;
}

void vqStateLoading::startServerLogin() {
    if (!IS_ENGLISH_TEST_SERVER) {
        m_request = request(26, Json::object(), 0);
        return;
    }
    SERVER_URL = engine::settings::text("game_server") + "/marro/marro_t_english/main/access.php"; // has no login
    endServerLogin();
}

void vqStateLoading::endServerLogin() {
    setLoadingPhase(vqSave::the().getCurrentLoginType() == -1 ? SelectLogin : ServerInfo);
}

void vqStateLoading::endSelectLogin() {
    trackFunnel("First_login105");
    setLoadingPhase(UserId);
}

void vqStateLoading::requestUserId() {
    trackFunnel("First_login106");
    const vqEngineRoot& device = vqEngineRoot::the();
    const vqSave& save = vqSave::the();
    const int type = save.getCurrentLoginType();
    if (type == -1)
        return;
    Json parameters;
    parameters.set("device_uuid", device.getUUID())
        .set("device_model", vqLib::replace(device.getDeviceModel(), "\"", "'"))
        .set("use_push", save.isUsePush())
        .set("lang", save.getLanguage())
        .set("gm_off", getGMTOFF())
        .set("country_code", device.getCountryCode())
        .set("login_type", type)
        .set("login_id", vqLoginManager::the().getLoginData(type));
    m_request = request(3, parameters, 1);
}

void vqStateLoading::requestAccess() {
    trackFunnel("First_login107");
    const int type = vqSave::the().getCurrentLoginType();
    const std::string id = vqLoginManager::the().getLoginData(type);
    if (id.empty())
        return setLoadingPhase(SelectLogin);
    Json parameters;
    parameters.set("login_type", type).set("login_id", id);
    m_request = request(4, parameters, 1);
}

void vqStateLoading::connectResult(int sequence, bool ok, const std::string&, const std::string&, const Json&) {
    if (!ok || sequence != m_request)
        return; // the network tells the player itself
    switch (m_phase) {
    case ServerLogin: endServerLogin(); break;
    case ServerInfo: setLoadingPhase(Access); break;
    case UserId: setLoadingPhase(ServerInfo); break;
    case Access: {
        trackEventLog("UserBasic", std::array{std::string("CreateDate"), player().regDate, std::string("ConnectDate"),
                                              player().lastAccessDate});
        if (!g_neetUpdateGame) // otherwise the player was asked to update
            setLoadingPhase(vqSave::the().getCurrentLoginType() == -1 ? SelectLogin : Town);
        break;
    }
    default: break;
    }
}

void vqStateLoading::askForNetwork() {
    const vqStringManager& texts = vqStringManager::the();
    vqPopupWindowManager::the().addPopupWindow(
        {.parent = this,
         .message = texts.getString("msg_149"),
         .title = texts.getString("msg_information"),
         .button1 = 6,
         .button2 = 5,
         .answer = {this, [this](int button) { button == 1 ? checkNetworkConnection() : exitGame(); }}});
}

void vqStateLoading::checkNetworkConnection() {
    if (vqEngineRoot::the().getNetworkStatus() & 4)
        startReading();
    else
        setLoadingPhase(NoNetwork);
}

void vqStateLoading::tellMaintenance() {
    if (std::exchange(m_maintenanceTold, true))
        return;
    vqPopupWindowManager::the().addPopupWindow(
        {.parent = this,
         .message = vqSave::the().getLanguage() == vqSave::Korean ? g_serverCheckingMsgKo : g_serverCheckingMsgEn,
         .title = vqStringManager::the().getString("msg_information"),
         .button1 = 6,
         .answer = {this, [](int) {
                        g_isServerChecking = false;
                        exitGame();
                    }}});
}
