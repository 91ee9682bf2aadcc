#pragma once
#include "platform/back_end.h"
#include "platform/desktop/account.h"

namespace platform {

class DesktopCommunity final : public Community {
public:
    explicit DesktopCommunity(Desk&);
    void start(const std::string&, const std::string&, int) override {}
    void showHome() override;
    void greet() override {} // a stand-in has no news to tell
    void showMenu(int) override { showHome(); }
    void showArticle(int article) override;
    void requestLogin() override;

private:
    void show(std::optional<int> article); // none: its home
    Desk& m_desk;
    Account m_account;
    bool m_isShowing = false;
};
}
