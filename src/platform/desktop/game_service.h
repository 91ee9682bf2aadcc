#pragma once
#include "platform/back_end.h"
#include "platform/desktop/account.h"

namespace platform {

// Keeps the best of each achievement and score in a file, and shows them all on one sheet.
class DesktopGameService final : public GameService {
public:
    explicit DesktopGameService(Desk&);
    void signIn() override { signIn(Account::Manner::Ask); }
    void signInUnasked() override { signIn(Account::Manner::Silent); }
    void signOut() override { m_account.signOut(); }
    bool isSignedIn() override { return m_account.isSignedIn(); }
    std::string playerId() override { return m_account.id(); }
    void reportScore(int64_t score, const std::string& leaderboard) override;
    void submitAchievement(const std::string& achievement, double percent) override;
    void showLeaderboard(const std::string&) override { showAchievements(); }
    void showAchievements() override;

private:
    void signIn(Account::Manner);
    Desk& m_desk;
    Account m_account;
    bool m_isShowing = false;
};
}
