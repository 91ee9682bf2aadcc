#include "ui/account/sign_in_window.h"
#include "framework/game.h"
#include "framework/kit/loading_circle.h"
#include "framework/kit/questions.h"
#include "gamedata/string_table.h"
#include "net/login_manager.h"

namespace ui {
namespace {
bool isSignedIn(int loginType) {
    switch (loginType) {
    case net::CommunityLogin: return cafe::NaverIdLogin::isLogin();
    case net::AppleLogin: return isLogginedLoginWithApple();
    default: return vqGame::the().isGameCenterSignedIn();
    }
}
}

void SignInWindow::showLoginFail(int loginType) {
    framework::tell(*this, vqStringManager::the().format("msg_154", getLoginTitle(loginType)));
}

void SignInWindow::signIn(int loginType) {
    m_loginType = loginType;
    if (!isSignedIn(loginType)) {
        showGlobalLoadingCircle();
        m_startPending = true;
        updateEachStep();
    } else if (vqLoginManager::the().isLoginned(loginType))
        signedIn(loginType);
}

void SignInWindow::closeInNextStep() {
    m_closePending = true;
    updateEachStep();
}

void SignInWindow::update(float) {
    if (std::exchange(m_closePending, false))
        closeWindow();
    else if (std::exchange(m_startPending, false))
        askProvider();
}

void SignInWindow::askProvider() {
    m_waiting = true;
    switch (m_loginType) {
    case net::CommunityLogin: return cafe::NaverIdLogin::requestLogin(this);
    case net::AppleLogin: return doLoginSignInWithApple(this);
    default: return vqGame::the().initGameCenter(this);
    }
}

void SignInWindow::answered(bool ok) {
    m_waiting = false;
    hideGlobalLoadingCircle();
    if (!ok)
        showLoginFail(m_loginType);
    else if (vqLoginManager::the().isLoginned(m_loginType))
        signedIn(m_loginType);
}

// The game service keeps its listener, so answers come that this window didn't ask for. Those are the game root's.
void SignInWindow::processGameCenterAuth(int result) {
    const bool ok = result == SignedIn;
    if (ok || !m_waiting)
        vqGame::the().processGameCenterAuth(result);
    if (m_waiting)
        answered(ok);
}

void SignInWindow::onNaverIdLoggedIn(bool ok) {
    cafe::NaverIdLogin::setLoginListener(nullptr);
    if (ok)
        vqGame::the().onNaverIdLoggedIn(true);
    answered(ok);
}

void SignInWindow::onNaverIdLoginResult(bool ok, int code, const std::string& response) {
    cafe::NaverIdLogin::setLoginListener(nullptr);
    if (ok)
        vqGame::the().onNaverIdLoginResult(true, code, response);
    answered(ok);
}

void SignInWindow::onSignInWithAppleResult(bool ok, const std::string& userId) {
    setSinInWithAppleListener(nullptr);
    if (ok)
        vqGame::the().onSignInWithAppleResult(true, userId);
    answered(ok);
}
}
