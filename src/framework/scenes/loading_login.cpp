// The part of the start that a game server takes: login, server information, the player's id, access.
#include "engine/device.h"
#include "engine/engine_root.h"
#include "engine/language.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "framework/app_end.h"
#include "framework/kit/questions.h"
#include "framework/scenes/state_loading.h"
#include "gamedata/string_table.h"
#include "net/login_manager.h"
#include "net/network_handle_response.h"
#include "net/requests.h"
#include "net/server_settings.h"
#include "platform/analytics.h"
#include "platform/community.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "ui/options/window_web_view.h"

using canvas::Json;

void vqStateLoading::request(net::Request what, const Json& parameters) {
    const auto server = what == net::Request::Login ? net::ServerKind::Login : net::ServerKind::Game;
    m_request = vqNetwork::the().connect(what, parameters, server, this);
    if (m_request < 0)
        offerToRepeat(ServerLogin); // it has named no server
}

void vqStateLoading::offerToRepeat(Phase failed) {
    m_failedPhase = failed;
    setLoadingPhase(NoNetwork);
}

void vqStateLoading::startServerLogin() {
    if (!IS_ENGLISH_TEST_SERVER)
        return request(net::Request::Login);
    SERVER_URL = engine::settings::text("game_server") + net::testServerPath; // has no login
    endServerLogin();
}

void vqStateLoading::endServerLogin() {
    setLoadingPhase(vqSave::the().getCurrentLoginType() == net::NoLogin ? SelectLogin : ServerInfo);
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
    if (type == net::NoLogin)
        return;
    Json parameters = vqLoginData{type, vqLoginManager::the().getLoginData(type).loginId}.makeJsonValue();
    parameters.set("device_uuid", device.getUUID())
        .set("device_model", net::deviceModel())
        .set("use_push", save.isUsePush())
        .set("lang", save.getLanguage())
        .set("gm_off", getGMTOFF())
        .set("country_code", device.getCountryCode());
    request(net::Request::UserId, parameters);
}

void vqStateLoading::requestAccess() {
    trackFunnel("First_login107");
    bool missing = false;
    const vqLoginData account = vqLoginManager::the().getCurrentUsingLoginnedData(missing);
    if (missing)
        return setLoadingPhase(SelectLogin);
    request(net::Request::Access, account.makeJsonValue());
}

void vqStateLoading::endAccess() {
    netSendConnectionLog();
    trackEventLog("UserBasic",
                  std::array<std::string, 4>{"CreateDate", player().regDate, "ConnectDate", player().lastAccessDate});
    if (!g_neetUpdateGame) // otherwise the player was asked to update
        setLoadingPhase(vqSave::the().getCurrentLoginType() == net::NoLogin ? SelectLogin : Town);
}

void vqStateLoading::connectResult(int sequence, bool ok, const std::string& response, const std::string&,
                                   const Json&) {
    if (sequence != m_request)
        return;
    if (!ok) { // the network has a box for an empty answer and for the errors it knows, but none for nonsense
        if (!response.empty() && !vqNetwork::the().responseHandler().hasLastWord())
            offerToRepeat(m_phase);
        return;
    }
    switch (m_phase) {
    case ServerLogin: endServerLogin(); break;
    case ServerInfo: setLoadingPhase(Access); break;
    case UserId: setLoadingPhase(ServerInfo); break;
    case Access:
        if (vqNetwork::the().sendKept())
            requestAccess(); // they change what this answer told
        else
            endAccess();
        break;
    default: break;
    }
}

bool vqStateLoading::offersToRepeat() {
    offerToRepeat(m_phase);
    return true;
}

void vqStateLoading::askForNetwork() {
    framework::ask(
        *this, textOf("msg_149"), [this] { checkNetworkConnection(); },
        {.choice = framework::retryOrClose, .over = this}, exitGame);
}

void vqStateLoading::checkNetworkConnection() {
    if (!(vqEngineRoot::the().getNetworkStatus() & engine::Device::connected))
        setLoadingPhase(NoNetwork);
    else if (m_failedPhase)
        setLoadingPhase(*m_failedPhase);
    else
        startReading();
}

void vqStateLoading::tellMaintenance() {
    if (std::exchange(m_maintenanceTold, true))
        return;
    if (isUseNaverCafe())
        cafe::CafeSdk::startArticle(g_CafeBoardIndex);
    else
        add(canvas::build<vqWindowWebView>(), framework::modalHeight + 1) // above the popup
            ->initWindow(textOf("msg_information"), maintenancePage(g_serverCheckURL));
    const auto leave = [] {
        g_isServerChecking = false;
        exitGame();
    };
    framework::tell(*this, engine::byLanguage(g_serverCheckingMsgEn, g_serverCheckingMsgKo, g_serverCheckingMsgEn),
                    leave, {.choice = framework::onlyClose, .over = this});
}
