#include "platform/community.h"
#include "engine/language.h"
#include "platform/back_end.h"

using platform::listening;

bool isUseNaverLogin() { return true; }
bool isUseNaverCafe() { return engine::language() == engine::Korean; }

namespace cafe {
namespace {
platform::Community& community() { return engine::Device::the().community(); }
}

void CafeSdk::init(const std::string& clientId, const std::string& clientSecret, int cafeId) {
    community().start(clientId, clientSecret, cafeId);
}
void CafeSdk::setCafeListener(CafeListener* listener) { listening<CafeListener> = listener; }
void CafeSdk::startHome() { community().showHome(); }
void CafeSdk::greet() { community().greet(); }
void CafeSdk::startMenu(int menu) { community().showMenu(menu); }
void CafeSdk::startArticle(int article) { community().showArticle(article); }

void NaverIdLogin::requestLogin(NaverIdLoginListener* listener) {
    setLoginListener(listener);
    community().requestLogin();
}
void NaverIdLogin::setLoginListener(NaverIdLoginListener* listener) { listening<NaverIdLoginListener> = listener; }
void NaverIdLogin::getProfile(NaverIdLoginGetProfileListener* listener) {
    listening<NaverIdLoginGetProfileListener> = listener;
}
}
