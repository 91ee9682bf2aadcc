// Ads, analytics and accounts as the game uses them. These run twice: on the desktop, and with Java as the device.
#include "net/login_manager.h"
#include "platform/ads.h"
#include "platform/analytics.h"
#include "platform/outside.h"
#include "progress/game_progress.h"
#include "support/game_fixture.h"
#include <gtest/gtest.h>

using engine::settings::set;
using outside::Calls;

namespace {

// The constructor plants two recognizable ids and the destructor looks for them in the log, so
// each test here also checks that neither id was logged, whatever else it is about.
struct Services : testing::Test, Game {
    Services() {
        vqLogger::the().setLogLevel(vqLogger::All); // `errors` holds every line
        player().userId = "user-77";
        set("account", "secret-id");
        // Drops what the start of the game has asked, so that the first `calls()` of a test holds
        // its own calls.
        outside::takeCalls();
    }
    ~Services() override {
        for (const std::string& line : errors)
            EXPECT_TRUE(line.find("secret-id") == line.npos && line.find("user-77") == line.npos) << line;
        // These switches and the tag are global and outlive the fixture. A test that changes them
        // would otherwise change the next one.
        LOG_TRACK_FIREBASE_GAME_EVENT = USE_GOOGLE_PLAY_GAME_SERVICE = true;
        setUseAnalytics(true);
        analyticsSetTag("");
    }
    // Settling comes first, because an answer can cause further calls, such as the event that
    // follows a sign-in. Taking the calls also empties the list, so each check sees what happened
    // since the one before.
    Calls calls() { // after all answers, without the mere questions
        outside::settle(pilot);
        Calls all = outside::takeCalls();
        std::erase_if(all, [](auto& call) {
            return call.starts_with("isCan") || call.starts_with("gcGet") || call == "getAvailMem()";
        });
        return all;
    }
    static std::string idOf(int loginType) { return vqLoginManager::the().getLoginData(loginType).loginId; }
    // True after a successful sign-in, and also while no answer is stored yet. The call stands
    // left of `||` because it fills `notAskedYet`, which is read afterwards.
    bool signsInNextTime() const {
        bool notAskedYet = false;
        return save.isGCSignInSuccess(notAskedYet) || notAskedYet;
    }
};

// --- ads ---

struct Viewer : vqAdxListener {
    // One word for each callback in the order of arrival, so a comparison checks order and number
    // at once.
    std::string heard;
    void OnAdxRewardVideoCompleted(const std::string&, double) override { heard += "completed "; }
    void OnAdxRewardVideoClosed() override { heard += "closed "; }
    void OnAdxInterstitialClosed() override { heard += "page "; }
};

// A video watched to its end reports the reward before the closing, and one left early reports the
// closing alone. For an interstitial two closing calls are expected.
TEST_F(Services, anAdAnswersLater) {
    const struct {
        const char* mode;
        void (*show)(vqAdxListener*);
        const char* heard;
    } cases[] = {{"watch", vqAdx_showRewardBanner, "completed closed "},
                 {"leave", vqAdx_showRewardBanner, "closed "},
                 {"watch", vqAdx_showInterstitial, "page page "}};
    for (const auto& one : cases) {
        Viewer viewer;
        set("ads", one.mode);
        EXPECT_TRUE(vqAdx_isCanShowRewardBanner() && vqAdx_isCanShowInterstitial());
        one.show(&viewer);
        // Nothing may be heard inside the show call itself; the answer comes while the game runs
        // on in `settle`.
        EXPECT_EQ(viewer.heard, "");
        outside::settle(pilot);
        EXPECT_EQ(viewer.heard, one.heard);
    }
    set("ads", "none");
    EXPECT_FALSE(vqAdx_isCanShowRewardBanner() || vqAdx_isCanShowInterstitial());
}

TEST_F(Services, onlyTheLastLivingListenerHearsOfAnAd) {
    set("ads", "leave");
    Viewer first, second;
    vqAdx_showRewardBanner(&first);
    vqAdx_showRewardBanner(&second);
    // `second` has taken the place of `first` by now, so taking `first` back must not silence
    // `second`.
    vqAdx_initListener(&first);
    outside::settle(pilot);
    EXPECT_EQ(first.heard, "");
    // Two videos were shown, so the test leaves open whether a second "closed" follows.
    EXPECT_TRUE(second.heard.starts_with("closed"));

    vqAdx_showRewardBanner(&first);
    // This time `first` is the current listener, so the answer finds nobody.
    vqAdx_initListener(&first);
    outside::settle(pilot);
    EXPECT_EQ(first.heard, "");

    // The viewer dies at the end of this statement, before the answer comes, and nobody calls
    // `vqAdx_initListener` for it.
    vqAdx_showRewardBanner(std::make_unique<Viewer>().get());
    outside::settle(pilot); // the address checks would see it
}

TEST_F(Services, theSwitchAgainstAdsLeavesOnlyPreloading) {
    set("ads", "watch");
    // With this bit set no ad can be shown, even though the device would offer one in the mode
    // "watch".
    save.setShowDebugFlag(0x40000);
    Viewer viewer;
    EXPECT_FALSE(vqAdx_isCanShowRewardBanner() || vqAdx_isCanShowInterstitial());
    vqAdx_showRewardBanner(&viewer);
    vqAdx_showInterstitial(&viewer);
    vqAdx_rewardLoadRequest();
    vqAdx_interstitialLoadRequest();
    // Neither show call got as far as the device, while both load requests did.
    EXPECT_EQ(calls(), (Calls{"rewardLoadRequest()", "interstitialLoadRequest()"}));
    EXPECT_EQ(viewer.heard, "");
}

// --- analytics ---

TEST_F(Services, eventsReachTheDeviceInTheirForm) {
    analyticsSetTag("t_");
    // Names and values go in pairs. `Step` has no value here, so this call reports nothing, and
    // the one AD line expected below comes from `trackAd`, with Shop as 2 and Watched as 3.
    trackEventLog("AD", {"CHKind", "2", "Step"});
    trackAd(platform::AdOffer::Shop, platform::AdStep::Watched);
    trackEventLogCoinGet(3, 20, 70);
    trackEventLogCoinUse(8, 1, 1000, 50);
    // The tag "t_" goes before the names of pages, track events and bought items. The funnel, the
    // events by type and those with a UserID go out without it.
    analyticsTrackPage("st_loading");
    trackFunnel("User_Town");
    trackGameEvent("connection", "gp", "KR");
    trackEventLogByType("level", 7, 0, "a", "b");
    // The 2.9 arrives as 2, cut and not rounded, while the 1.5 keeps its fraction.
    analyticsBuyItem("hat", "a", "b", 2.9, 1.5);
    player().setCompleteTutorial(1001, true);
    // Two tutorials are completed, but a single `setEvent` is expected.
    player().setCompleteTutorial(1000, true);
    EXPECT_EQ(
        calls(),
        (Calls{
            "analyticsLogEventEx(AD, UserID, user-77, CHKind, 2, Step, 3)",
            "analyticsLogEventEx(CoinGet, UserID, user-77, GetContents, 3, GetCoin, 20, KeepCoin, 70)",
            "analyticsLogEventEx(CoinUse, UserID, user-77, UseContents, 8, ItemCount, 1, UseCoin, 1000, KeepCoin, 50)",
            "analyticsTrackPage2(t_st_loading, false)", "analyticsLogEvent(User_Town)",
            "analyticsTrackEvent(t_connection, gp, KR, 0)", "analyticsLogEventByType(level, 7, 0, a, b)",
            "analyticsBuyItem(t_hat, a, b, 2, 1.5)", "setEvent(lumo00)"}));
}

TEST_F(Services, whatIsSwitchedOffReportsNothing) {
    const auto report = [] {
        trackEventLogCoinUse(8, 1, 1000, 50);
        trackFunnel("a");
        trackEventLogByType("b", 0, 0, "", "");
        trackGameEvent("c", "", "");
    };
    // This switch silences three of the four reports; `trackGameEvent` doesn't heed it.
    // `setUseAnalytics(false)` below silences all four, even with this switch on again.
    LOG_TRACK_FIREBASE_GAME_EVENT = false;
    report();
    EXPECT_EQ(calls(), Calls{"analyticsTrackEvent(c, , , 0)"});
    LOG_TRACK_FIREBASE_GAME_EVENT = true;
    setUseAnalytics(false);
    report();
    EXPECT_EQ(calls(), Calls());
}

// --- the game service ---

TEST_F(Services, theFirstStartSignsInUntilThePlayerSignsOut) {
    set("sign_in", "accept");
    game.initSocialLogin();
    // The sign-in has only been requested so far. The answer arrives inside the next `calls()`,
    // which is why the same question is answered with yes after it.
    EXPECT_FALSE(game.isGameCenterSignedIn());
    EXPECT_EQ(calls(), (Calls{"gcSignIn()", "analyticsTrackEvent(gamecenter, gp, auth_success, 0)"}));
    EXPECT_TRUE(game.isGameCenterSignedIn() && gcIsSignedIn() && signsInNextTime());
    EXPECT_EQ(idOf(net::GameServiceLogin), "secret-id");

    // The player signs out outside the game, which hears of it in `settle`. It must also remember
    // this, or the next start would sign the player in again.
    outside::signOut(pilot);
    outside::settle(pilot);
    EXPECT_FALSE(game.isGameCenterSignedIn() || signsInNextTime());
}

TEST_F(Services, aRefusedSignInIsNotAskedForAgain) {
    set("sign_in", "refuse");
    game.initSocialLogin();
    EXPECT_EQ(calls(), (Calls{"gcSignIn()", "analyticsTrackEvent(gamecenter, gp, auth_fail, 0)"}));
    EXPECT_FALSE(game.isGameCenterSignedIn() || signsInNextTime());
    EXPECT_FALSE(vqLoginManager::the().isLoginned(net::GameServiceLogin));
    // A new `init` doesn't forget the refusal, so the second `initSocialLogin` asks the device for
    // nothing.
    game.init();
    game.initSocialLogin(); // as after a restart
    EXPECT_EQ(calls(), Calls());
}

struct Chooser final : vqGameCenterListener, cafe::NaverIdLoginListener { // like the windows with the login buttons
    std::string heard;
    void processGameCenterAuth(int result) override { heard += result == 0 ? "in " : "out "; }
    void onNaverIdLoggedIn(bool) override { heard += "logged-in "; }
    void onNaverIdLoginResult(bool ok, int code, const std::string& response) override {
        heard += ok ? "result " : "failure ";
        // The answer goes to the window that asked, so the window has to hand it on: the game root
        // is what records the id.
        vqGame::the().onNaverIdLoginResult(ok, code, response);
    }
};

TEST_F(Services, aWindowHearsItsSignInAndTheGameRootTheNextOne) {
    set("sign_in", "accept");
    USE_GOOGLE_PLAY_GAME_SERVICE = false;
    game.initSocialLogin();
    EXPECT_EQ(calls(), Calls()); // only the handle

    auto window = std::make_unique<Chooser>();
    // The window is the listener for this sign-in, so it hears the result, and the game root's own
    // state stays signed out.
    game.initGameCenter(window.get());
    EXPECT_EQ(calls(), Calls{"gcSignIn()"});
    EXPECT_EQ(window->heard, "in ");
    EXPECT_FALSE(game.isGameCenterSignedIn());

    // With the window gone the next result goes to the game root, and not to the destroyed
    // listener.
    window = nullptr;
    gcSignIn();
    outside::settle(pilot);
    EXPECT_TRUE(game.isGameCenterSignedIn());
    EXPECT_FALSE(std::filesystem::exists(canvas::files::writableFolder() + "gcsign.vq"));
}

TEST_F(Services, achievementsAndScoresNeedTheHandleAndSense) {
    // Without `initGameCenter` there is no handle yet, and both calls do nothing.
    game.unlockAchievement(0);
    game.registerScore(0, 3);
    game.initGameCenter(&game);
    // Both numbers lie just outside the achievements, which run from 0 to 4. They must be ignored
    // and not used as an index.
    for (const int unknown : {-1, 5}) {
        game.unlockAchievement(unknown);
        game.registerScore(unknown, 1);
    }
    // A progress of 0 is not worth a report.
    game.unlockAchievement(4, 0);
    EXPECT_EQ(calls(), Calls());

    game.unlockAchievement(4, 14);
    // Anything above 100 percent is sent as 100, and a call without a percentage counts as 100
    // too.
    game.unlockAchievement(4, 250);
    game.unlockAchievement(2);
    // The score stands second here but first in `gcReportScore`.
    game.registerScore(1, 7);
    EXPECT_EQ(calls(),
              (Calls{"gcSubmitAchievement(lumo-fifty-stage-4, 14)", "gcSubmitAchievement(lumo-fifty-stage-4, 100)",
                     "gcSubmitAchievement(lumo-colleague-002, 100)", "gcReportScore(7, lumo-best-chapter1)"}));
}

// --- the community ---

TEST_F(Services, theAnswerWithTheIdComesFirst) {
    // The result has to come before "logged-in", so that a window finds the id already recorded
    // when it hears the latter. The refusal is tried first, while no id of an earlier round is
    // stored.
    for (const auto& [mode, heard, id] :
         {std::tuple{"refuse", "failure logged-in ", ""}, {"accept", "result logged-in ", "secret-id"}}) {
        Chooser window;
        set("sign_in", mode);
        cafe::NaverIdLogin::requestLogin(&window);
        outside::settle(pilot);
        EXPECT_EQ(window.heard, heard);
        EXPECT_EQ(idOf(net::CommunityLogin), id);
    }
}

TEST_F(Services, aSavedCommunityLoginIsAskedForAtTheStart) {
    set("sign_in", "accept");
    save.setGCSignIn(false);
    // The saved type decides: with the community as the last login and the game service declined,
    // the start asks the community alone.
    save.setCurrentLoginType(net::CommunityLogin);
    game.initSocialLogin();
    EXPECT_EQ(calls(), Calls{"requestLogin()"});
    EXPECT_EQ(idOf(net::CommunityLogin), "secret-id");
}

TEST_F(Services, onlyASoundLoginAnswerIsRecorded) {
    const char* sound = R"({"resultcode": "00", "response": {"id": "abc"}})";
    // The answer is sound, but the failure flag beside it outweighs it.
    game.onNaverIdLoginResult(false, 0, sound);
    // A wrong code, no JSON at all, an empty id and a missing response: each must leave the
    // records empty. Two of them carry the secret id, so the destructor would notice an answer
    // quoted in the log.
    for (const char* answer : {R"({"resultcode": "024", "response": {"id": "secret-id"}})", "<secret-id>",
                               R"({"resultcode": "00", "response": {"id": ""}})", R"({"resultcode": "00"})"})
        game.onNaverIdLoginResult(true, 0, answer);
    game.onSignInWithAppleResult(false, "secret-id");
    EXPECT_TRUE(vqLoginManager::the().records().empty());

    game.onNaverIdLoginResult(true, 0, sound);
    // This login hands over the bare id, without JSON around it. The two are kept apart as types 3
    // and 4.
    game.onSignInWithAppleResult(true, "secret-id");
    EXPECT_EQ(idOf(3) + " " + idOf(4), "abc secret-id");
}

TEST_F(Services, theGameKnowsWhileTheCommunityCoversIt) {
    game.initNaverCafe();
    // Forgets the calls of the initialization, so that the article stands alone below.
    outside::takeCalls();
    cafe::CafeSdk::startArticle(12);
    EXPECT_EQ(calls(), Calls{"startArticle(12)"});
    EXPECT_TRUE(game.isNaverCafeOn());
    outside::leaveCommunity(pilot);
    outside::settle(pilot);
    EXPECT_FALSE(game.isNaverCafeOn());
}
}
