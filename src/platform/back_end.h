// The services of engine::Device, as a back end fills them. The game itself calls the functions of ads.h, store.h,
// analytics.h, game_service.h and community.h. No answer is given inside a call: it goes through listener.h.
#pragma once
#include "engine/device.h"

namespace platform {

std::unique_ptr<engine::Device> makeDevice();            // the desktop, unless another back end took its place:
inline std::unique_ptr<engine::Device> (*deviceMaker)(); // set when Java loads the library

class Ads {
public:
    enum Kind { RewardVideo, Interstitial, Unity, Vungle, Admob }; // the game shows the first two
    virtual bool load(Kind, const std::string& placement) = 0;     // false: refused. Few networks know placements
    virtual bool canShow(Kind, const std::string& placement) = 0;
    virtual bool show(Kind, const std::string& placement) = 0;
    virtual bool isVungleReady() = 0;

protected:
    ~Ads() = default;
};

class Analytics {
public:
    using Text = const std::string&;
    virtual void page(Text name, bool flag) = 0;
    virtual void event(Text name) = 0;
    virtual void event(Text name, std::span<const std::string> pairs) = 0;
    virtual void gameEvent(Text category, Text action, Text label, int value) = 0;
    virtual void typedEvent(Text name, int first, int second, Text third, Text fourth) = 0;
    virtual void purchase(Text item, Text second, Text third, int count, double price) = 0;
    virtual void attribute(Text token) = 0;

protected:
    ~Analytics() = default;
};

class GameService {
public:
    virtual void signIn() = 0;                 // answered to the vqGameCenterListener
    virtual void signInUnasked() { signIn(); } // the game's own wish, for which the desktop shows nothing
    virtual void signOut() = 0;
    virtual bool isSignedIn() = 0;
    virtual std::string playerId() = 0;
    virtual void reportScore(int64_t score, const std::string& leaderboard) = 0;
    virtual void submitAchievement(const std::string& achievement, double percent) = 0;
    virtual void showLeaderboard(const std::string& leaderboard) = 0;
    virtual void showAchievements() = 0;

protected:
    ~GameService() = default;
};

class Community {
public:
    virtual void start(const std::string& clientId, const std::string& clientSecret, int number) = 0;
    virtual void showHome() = 0;         // between onCafeSdkStarted and onCafeSdkStopped
    virtual void greet() { showHome(); } // the same at the start of a visit, when nobody has asked for it
    virtual void showMenu(int menu) = 0;
    virtual void showArticle(int article) = 0;
    virtual void requestLogin() = 0; // answered by onNaverIdLoginResult, then by onNaverIdLoggedIn

protected:
    ~Community() = default;
};
}
