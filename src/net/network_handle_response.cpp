#include "net/network_handle_response.h"
#include "canvas/app.h"
#include "engine/lib.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "framework/app_end.h"
#include "framework/kit/popup_window_manager.h"
#include "gamedata/string_table.h"
#include "net/requests.h"
#include "net/server_commands.h"
#include "net/server_news.h"
#include "net/server_settings.h"
#include "progress/game_progress.h"
#include "progress/save.h"
#include "progress/time_actions.h"

using canvas::Json;
using net::Command;

namespace {
constexpr float secondsToFirstToken = 5, secondsToNextToken = 15;
constexpr int64_t msBetweenConnectionLogs = 60'000;

void tell(const char* key) {
    vqEngineRoot::the().addMessageBox(textOf("msg_title_error"), textOf(key), textOf("msg_ok"));
}
}

bool vqNetworkHandleResponse::processResponse(const Json& entries) {
    vqLogger& logger = vqLogger::the();
    bool verdict = true;
    for (const Json& entry : entries.items()) {
        const int answered = entry.has("cmd") ? int(entry["cmd"].number()) : -1;
        if (entry.has("cmd"))
            logger.log(vqLogger::Debug, "command = %d", answered);
        const Json& params = entry["params"];
        if (params.has("ret"))
            verdict &= takeResult(int(params["ret"].number()));
        else if (params.has("server_cmd"))
            verdict &= runCommand(int(params["server_cmd"].number()), params, net::Request(answered));
        else if (params.has("gap")) {
            vqSave::the().getNetworkStaticsRef().addServerGap(float(params["gap"].real()));
            logger.log(vqLogger::Debug, "server gap = %f(ms)", params["gap"].real());
        }
    }
    return verdict;
}

bool vqNetworkHandleResponse::takeResult(int code) {
    vqLogger::the().log(vqLogger::Debug, "ret = [%d]", code);
    switch (code) {
    case net::FatalError: m_exitBoxId = showError(textOf("msg_fatal_error")); break;
    case net::Rejected:
        vqPopupWindowManager::the().addPopupWindow({.parent = canvas::app::scene(), .message = textOf("msg_000033")});
        return false;
    case net::NicknameUnfit:
    case net::NicknameTaken:
    case net::NicknameChangedBefore:
    case net::NicknameRefused: g_news.nicknameRet = code; break;
    case net::UnknownUser: tell("msg_unknown_user"); break;
    case net::LackOfResources: tell("msg_lack_resources"); break;
    case net::LackOfItems: tell("msg_lack_items"); break;
    default: break;
    }
    return true;
}

// Here are those that open a box or need more than their parameters; all others stand in server_commands.cpp.
bool vqNetworkHandleResponse::runCommand(int command, const Json& params, net::Request answered) {
    vqLogger::the().log(vqLogger::Debug, "server_cmd = [%d]", command);
    switch (Command(command)) {
    case Command::Error: return takeError(params);
    case Command::LeavingOrBlocked: return takeLeavingOrBlocked(params);
    case Command::UserInfo:
        net::takeUserInfo(params);
        takePushToken(params);
        checkAndUpdatBuild(params);
        return true;
    case Command::ReturnMessage:
        if (params.has("return_msg") && answered == net::Request::ChangeLoginType)
            g_news.changeLoginTypeRet = params["return_msg"].text();
        return true;
    default: return net::runPlainCommand(Command(command), params);
    }
}

// --- boxes ---

bool vqNetworkHandleResponse::hasLastWord() const {
    return m_exitBoxId || m_blockBoxId || m_restartBoxId || m_leaveQuestionBoxId || g_neetUpdateGame ||
           g_isServerChecking;
}

int vqNetworkHandleResponse::showError(const std::string& message) {
    return vqEngineRoot::the().addMessageBox(textOf("msg_title_error"), message, textOf("msg_ok"), this);
}

bool vqNetworkHandleResponse::takeError(const Json& params) {
    const vqStringManager& texts = vqStringManager::the();
    const int64_t code = params["error_code"].number();
    if (params.has("reason"))
        vqLogger::the().log(code == net::UnknownRequest ? vqLogger::Error : vqLogger::Debug, "server error [%s]",
                            params["reason"].text());
    if (params.has("error_str")) {
        m_exitBoxId = showError(texts.format("msg_server_error_string", params["error_str"].text()));
        return true;
    }
    if (code == net::MustRestart) {
        vqNetwork::the().endSession(); // each further request would bring the same box
        m_restartBoxId = showError(textOf("msg_server_error_restart"));
    } else if (code >= net::FirstFatalError && code <= net::LastFatalError)
        m_exitBoxId = showError(texts.format("msg_server_error_quit", int(code)));
    else if (code == net::NoSuchUser)
        m_exitBoxId = showError(texts.format("msg_not_exist_user_id", params["user_id"].text()));
    else if (code == net::AccountClosed)
        m_exitBoxId = showError(textOf("msg_173"));
    return false;
}

bool vqNetworkHandleResponse::takeLeavingOrBlocked(const Json& params) {
    if (!net::hasAll(params, {"msg", "type", "user_id"}))
        return true;
    player().userId = params["user_id"].text();
    vqEngineRoot& root = vqEngineRoot::the();
    const std::string type = params["type"].text(), title = textOf("msg_information"), message = params["msg"].text();
    if (type == "leave")
        m_leaveQuestionBoxId = root.showQuestionMessageBox(title, message, textOf("msg_no"), textOf("msg_yes"), this);
    else if (type == "block")
        m_blockBoxId = root.addMessageBox(title, message, textOf("msg_ok"), this);
    return type != "leave" && type != "block";
}

void vqNetworkHandleResponse::checkAndUpdatBuild(const Json& params) {
    constexpr const char *forThisPlatform = "MIN_REQUIRE_APP_BUILD_NUMBER_AOS",
                         *forAll = "MIN_REQUIRE_APP_BUILD_NUMBER";
    if (net::buildNumber >= params[params.has(forThisPlatform) ? forThisPlatform : forAll].number())
        return;
    g_neetUpdateGame = true;
    m_updateAnswer.initAction(vqActionNetworkPopupListener::Update);
    vqEngineRoot::the().showQuestionMessageBox(
        textOf("msg_title_information"),
        vqStringManager::the().format("msg_new_version", vqEngineRoot::getVersionString()), textOf("button_normal_26"),
        textOf("msg_exit"), &m_updateAnswer);
}

void vqNetworkHandleResponse::clickPopupWindow(int64_t box, int button) {
    if (box == m_exitBoxId || box == m_blockBoxId)
        exitGame();
    else if (box == m_restartBoxId) {
        m_restartBoxId = 0;
        restartGame();
    } else if (box == m_leaveQuestionBoxId && button == secondButton)
        m_leaveCancelSequence = vqNetwork::the().connect(net::Request::AccountLeave, net::action("leave_cancel"), this);
    else if (box == m_leaveQuestionBoxId)
        exitGame();
}

void vqNetworkHandleResponse::connectResult(int sequence, bool ok, const std::string& response, const std::string&,
                                            const Json&) {
    if (sequence == m_leaveCancelSequence && !response.empty()) // an empty answer has brought its own box
        showMessageAndExitGame(textOf(ok ? "msg_174" : "msg_network_error_and_retry"));
}

// --- by the clock ---

void vqNetworkHandleResponse::update(float dt) {
    updateCheckAndSendPushToken(dt);
    updateCheckAndSendConnectionLog();
    vqTimeActionManager::the().update(dt);
}

void vqNetworkHandleResponse::takePushToken(const Json& params) {
    if (!params.has("push_token"))
        return;
    m_serverPushToken = params["push_token"].text();
    m_pushTokenTimer = secondsToFirstToken;
}

void vqNetworkHandleResponse::updateCheckAndSendPushToken(float dt) {
    if (!m_pushTokenTimer || (*m_pushTokenTimer -= dt) > 0)
        return;
    const std::string token = vqEngineRoot::getGCMID();
    if (token.empty()) { // the device has none yet
        m_pushTokenTimer = secondsToNextToken;
        return;
    }
    m_pushTokenTimer.reset();
    if (token != "fail" && token != m_serverPushToken)
        vqNetwork::the().connect(net::Request::UserSetting, Json().set("push_token", token));
}

void vqNetworkHandleResponse::updateCheckAndSendConnectionLog() {
    const int64_t now = vqLib::getTimeMilliSec();
    if (IS_SINGLE_MODE || (m_connectionLogTime && now - *m_connectionLogTime < msBetweenConnectionLogs))
        return;
    m_connectionLogTime = now;
    netSendConnectionLog();
}
