// The players' community and the login with its ID. Listeners hear on the game thread, in a later step, and leave by
// themselves. Tests and scripts choose the login's answer with the setting `sign_in`.
#pragma once
#include "platform/listener.h"

bool isUseNaverLogin();
bool isUseNaverCafe(); // it speaks Korean alone; the others read a page

namespace cafe {

class CafeListener : public platform::Listener<CafeListener> {
public:
    virtual void onCafeSdkStarted() = 0; // its screen covers the game
    virtual void onCafeSdkStopped() = 0;
    virtual void onCafeSdkClickAppSchemeBanner(const std::string& /* link */) {}

protected:
    ~CafeListener() = default;
};

class NaverIdLoginListener : public platform::Listener<NaverIdLoginListener> {
public:
    virtual void onNaverIdLoginResult(bool ok, int code, const std::string& response) = 0; // first; it holds the id
    virtual void onNaverIdLoggedIn(bool /* ok */) {}

protected:
    ~NaverIdLoginListener() = default;
};

class NaverIdLoginGetProfileListener : public platform::Listener<NaverIdLoginGetProfileListener> {
public:
    virtual void onNaverIdProfileResult(std::string /* profile */) {}

protected:
    ~NaverIdLoginGetProfileListener() = default;
};

struct CafeSdk {
    static void init(const std::string& clientId, const std::string& clientSecret, int cafeId);
    static void setCafeListener(CafeListener*);
    static void startHome();
    static void greet(); // at the start of a visit, unasked
    static void startMenu(int menu);
    static void startArticle(int article);
};

struct NaverIdLogin {
    static bool isLogin() { return false; } // the phone's side doesn't tell
    static void requestLogin(NaverIdLoginListener*);
    static void setLoginListener(NaverIdLoginListener*); // null: nobody
    static void login(NaverIdLoginListener* listener) { setLoginListener(listener); }
    static void getProfile(NaverIdLoginGetProfileListener*); // spare; only names the listener
};
}
