// The logins that this platform doesn't offer. Screens may ask for them; they only remember who would listen.
#pragma once
#include "platform/listener.h"

class vqSignInWithAppleListener : public platform::Listener<vqSignInWithAppleListener> {
public:
    virtual void onSignInWithAppleResult(bool ok, const std::string& userId) = 0;

protected:
    // Protected and not virtual: nobody can delete a listener through this type. Destroying the
    // concrete object still runs the base destructor, which clears its place.
    ~vqSignInWithAppleListener() = default;
};

inline bool isSupportLoginWithApple() { return false; }
inline bool isLogginedLoginWithApple() { return false; }
inline std::string getLoginWithAppleUserId() { return ""; }
inline void checkLoginWithApple(const std::string& /* userId */) {}
// Doesn't register the listener; only setSinInWithAppleListener() does.
inline void doLoginSignInWithApple(vqSignInWithAppleListener*) {}
inline void setSinInWithAppleListener(vqSignInWithAppleListener* listener) {
    // Replaces whoever listened before; null leaves nobody listening.
    platform::listening<vqSignInWithAppleListener> = listener;
}

struct vqFacebookLoginData {
    std::array<std::string, 3> texts;
    bool flag = false;
};

struct vqFacebookListener : platform::Listener<vqFacebookListener> {
    virtual void changeLoginState(bool first, bool second) = 0;
    virtual void updateLoginInfo(const vqFacebookLoginData&) = 0;
};

// Registers the listener and returns at once. No login starts, and facebook_is_loginned() stays
// false afterwards.
inline void facebook_login(vqFacebookListener* listener) { platform::listening<vqFacebookListener> = listener; }
inline bool facebook_is_loginned() { return false; }
