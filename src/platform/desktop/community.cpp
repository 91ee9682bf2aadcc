#include "platform/desktop/community.h"
#include "canvas/json.h"
#include "platform/community.h"
#include "platform/desktop/desk.h"
#include "platform/desktop/sheets.h"

using canvas::Json;

namespace platform {

DesktopCommunity::DesktopCommunity(Desk& desk)
    : m_desk(desk)
    , m_account(desk, "community", sheets::communitySignIn) {}

void DesktopCommunity::showHome() {
    m_desk.journal.note("startHome");
    show({});
}

void DesktopCommunity::showArticle(int article) {
    m_desk.journal.note("startArticle", {article});
    show(article);
}

void DesktopCommunity::show(std::optional<int> article) {
    if (std::exchange(m_isShowing, true))
        return;
    const auto stopped = [this](bool) {
        m_isShowing = false;
        tell(&cafe::CafeListener::onCafeSdkStopped);
    };
    m_desk.later([=, this] {
        m_desk.open(article ? sheets::communityArticle(*article, stopped) : sheets::communityHome(stopped));
        tell(&cafe::CafeListener::onCafeSdkStarted);
    });
}

void DesktopCommunity::requestLogin() {
    using Listener = cafe::NaverIdLoginListener;
    m_desk.journal.note("requestLogin");
    m_account.signIn(Account::Manner::Ask, [this](bool isIn) {
        const std::string response =
            Json().set("resultcode", "00").set("response", Json().set("id", m_account.id())).dump();
        tell(&Listener::onNaverIdLoginResult, isIn, 0, isIn ? response : "");
        tell(&Listener::onNaverIdLoggedIn, isIn);
    });
}
}
