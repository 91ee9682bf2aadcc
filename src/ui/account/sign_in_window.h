#pragma once
#include "framework/kit/window_common.h"
#include "platform/community.h"
#include "platform/game_service.h"
#include "platform/other_logins.h"

namespace ui {

// Base of the windows that let the player sign in with a provider: it waits for the answer behind the busy circle,
// hands a success on to the game root, which keeps the login, and tells the player of a failure.
class SignInWindow : public vqWindowCommon,
                     public vqGameCenterListener,
                     public cafe::NaverIdLoginListener,
                     public vqSignInWithAppleListener {
public:
    void showLoginFail(int loginType);

    void update(float dt) override;
    void processGameCenterAuth(int result) override;
    void onNaverIdLoggedIn(bool ok) override;
    void onNaverIdLoginResult(bool ok, int code, const std::string& response) override;
    void onSignInWithAppleResult(bool ok, const std::string& userId) override;

protected:
    void signIn(int loginType);               // the provider is asked in the next step, unless he is signed in already
    virtual void signedIn(int loginType) = 0; // the game has a login of this type
    void closeInNextStep();

private:
    void askProvider();
    void answered(bool ok);

    int m_loginType = -1;
    bool m_startPending = false, m_closePending = false, m_waiting = false;
};
}
