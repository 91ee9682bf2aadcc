// What each of the desktop's sheets shows.
#pragma once
#include "platform/desktop/sheet.h"
#include "platform/game_service.h"

namespace platform::sheets {

using Made = canvas::Ptr<Sheet>;

Made leaveVideo(Sheet::Answer); // yes: leave
Made interstitial(Sheet::Answer);
Made payment(const std::string& productId, const std::string& price, Sheet::Answer);
Made gameServiceSignIn(Sheet::Answer);
Made communitySignIn(Sheet::Answer);
Made communityHome(Sheet::Answer);
Made communityArticle(int article, Sheet::Answer);

struct Records {
    std::array<double, achievementCount> percent;
    std::array<int64_t, leaderboardCount> best;
};
Made achievements(const Records&, Sheet::Answer); // yes: sign out
}
