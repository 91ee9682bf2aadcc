// The game root's side of the player's accounts: the game service, the community, and the logins that they bring.
#include "canvas/json.h"
#include "engine/device.h"
#include "engine/logger.h"
#include "engine/settings.h"
#include "framework/game.h"
#include "net/login_manager.h"
#include "net/server_settings.h"
#include "platform/analytics.h"
#include "platform/back_end.h"
#include "progress/save.h"
#include "town/game_map.h"

namespace {
// The id is all that proves who a player is: it is never logged, and an empty one would be everybody's.
void recordLogin(int type, const std::string& id) {
    if (id.empty())
        return vqLogger::the().log(vqLogger::Error, "a sign-in of type %d came without an id", type);
    vqLogger::the().log(vqLogger::Debug, "signed in with type %d", type);
    vqLoginManager::the().login({type, id});
}
}

void vqGame::initSocialLogin() {
    m_gameCenter = gcInit(this); // also after a restart, whoever has declined is left alone
    signInUnlessDeclined();
    const int type = vqSave::the().getCurrentLoginType();
    if (type == net::CommunityLogin && !cafe::NaverIdLogin::isLogin())
        cafe::NaverIdLogin::requestLogin(this);
    else if (type == net::AppleLogin && !isLogginedLoginWithApple())
        if (const std::string id = getLoginWithAppleUserId(); !id.empty())
            checkLoginWithApple(id);
}

// --- the game service ---

void vqGame::initGameCenter(vqGameCenterListener* listener) {
    if (m_gameCenter)
        gcLogin(m_gameCenter, listener);
    else
        m_gameCenter = gcInit(listener);
}

void vqGame::signInUnlessDeclined() {
    bool notAskedYet = false;
    if (USE_GOOGLE_PLAY_GAME_SERVICE && (vqSave::the().isGCSignInSuccess(notAskedYet) || notAskedYet))
        engine::Device::the().gameService().signInUnasked();
}

void vqGame::processGameCenterAuth(int result) {
    m_isSignedIn = result == SignedIn;
    trackGameEvent("gamecenter", VENDOR_ID_STRING, m_isSignedIn ? "auth_success" : "auth_fail");
    if (m_isSignedIn)
        recordLogin(net::GameServiceLogin, gc_getGameCenterId());
    if (USE_GOOGLE_PLAY_GAME_SERVICE)
        vqSave::the().setGCSignIn(m_isSignedIn);
}

void vqGame::unlockAchievement(int achievement, int percent) {
    if (percent < 1)
        return;
    vqLogger::the().log(vqLogger::Debug, "vqGame::unlockAchievement %d, progress=%d", achievement, percent);
    if (m_gameCenter)
        gcSubmitAchievement(m_gameCenter, getAchievementId(achievement), std::min(percent, 100));
}

void vqGame::registerScore(int leaderboard, int score) {
    if (!m_gameCenter)
        return;
    if (const std::string id = getLeaderBoardGamecenterId(leaderboard); !id.empty())
        gcReportScore(m_gameCenter, score, id);
}

// --- the community ---

void vqGame::initNaverCafe() {
    using namespace engine;
    cafe::CafeSdk::init(settings::text("community_client_id"), settings::text("community_client_secret"),
                        settings::number("community_number"));
    cafe::CafeSdk::setCafeListener(this);
}

void vqGame::onCafeSdkStopped() {
    m_isCafeOn = false;
    if (m_map)
        m_map->showGameUi(false);
}

void vqGame::onNaverIdLoginResult(bool ok, int, const std::string& response) {
    if (!ok)
        return;
    const auto answer = canvas::Json::parse(response);
    if (!answer)
        vqLogger::the().log(vqLogger::Error, "the community's answer to a login is no JSON");
    else if ((*answer)["resultcode"].text() == "00")
        recordLogin(net::CommunityLogin, (*answer)["response"]["id"].text());
}

void vqGame::onSignInWithAppleResult(bool ok, const std::string& userId) {
    if (ok)
        recordLogin(net::AppleLogin, userId);
}
