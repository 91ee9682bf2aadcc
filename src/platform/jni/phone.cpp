/*
 * Turns the engine's device interface into plain calls to the bridge functions. Phone answers
 * device questions itself and hands out five small adapters, for ads, payments, analytics, game
 * service and community, which it holds as members. The adapters add no state of their own, so a
 * call goes straight through and its result comes back unchanged, except where a switch has to
 * pick a function or supply an answer. makePhone() is the only way in, because the classes sit in
 * an unnamed namespace.
 */
#include "platform/jni/phone.h"
#include "canvas/files.h"
#include "platform/back_end.h"
#include "platform/jni/methods.h"
#include "platform/store.h"

namespace platform {
using namespace java;
namespace {

// Each method picks the bridge function by kind. The placement reaches the bridge for Vungle
// alone; the other kinds ignore it, so callers may pass "" for them.
class PhoneAds final : public Ads {
    bool load(Kind kind, const string& placement) override {
        switch (kind) {
        case RewardVideo: jni_adx_rewardLoadRequest(); break;
        case Interstitial: jni_adx_interstitialLoadRequest(); break;
        case Unity: break; // loads by itself
        // Returns the bridge's own answer, so false is possible here, unlike for the other kinds.
        case Vungle: return loadVungleAds(placement);
        case Admob: jni_admobLoadRequest(); break;
        }
        // True says that the request was made, not that an ad has arrived; canShow() answers that.
        return true;
    }
    bool canShow(Kind kind, const string& placement) override {
        switch (kind) {
        case RewardVideo: return jni_adx_isCanShowRewardBanner();
        case Interstitial: return jni_adx_isCanShowInterstitial();
        case Unity: return isCanshowUnityAd();
        case Vungle: return isCanshowVungleAd(placement);
        case Admob: return jni_isCanShowAdmobAds();
        }
        // A value outside the listed kinds can't be shown, though load() and show() would answer
        // true for it.
        return false;
    }
    bool show(Kind kind, const string& placement) override {
        switch (kind) {
        case RewardVideo: jni_adx_showRewardBanner(); break;
        case Interstitial: jni_adx_showInterstitial(); break;
        case Unity: unityShowAd(); break;
        case Vungle: return vungleShowAd(placement);
        case Admob: jni_showAdmobAds(); break;
        }
        // Reached by the kinds whose bridge call yields no answer here, so true is no proof that
        // an ad appeared.
        return true;
    }
    bool isVungleReady() override { return isVungleInitialized(); }
};

class PhoneStore final : public Store { // the app hands the bridge no store
    // The empty text is Store's way to say that a product isn't sold.
    string priceText(const string&) override { return ""; }
    // Refusing here makes Store::pay() return false and leaves its paying flag down, so nobody
    // waits for an answer.
    bool startPayment(const string&) override { return false; }
};

class PhoneAnalytics final : public Analytics {
    void page(Text name, bool flag) override { jni_analyticsTrackPage2(name, flag); }
    void event(Text name) override { jni_analyticsLogEvent(name); }
    void event(Text name, Texts pairs) override { jni_analyticsLogEventEx(name, pairs); }
    void gameEvent(Text category, Text action, Text label, int value) override {
        jni_analyticsTrackEvent(category, action, label, value);
    }
    // The two numbers share a type, as do the two texts after them, so a swapped pair would still
    // compile. Keep the order the same as in the bridge call.
    void typedEvent(Text name, int first, int second, Text third, Text fourth) override {
        jni_analyticsLogEventByType(name, first, second, third, fourth);
    }
    void purchase(Text item, Text second, Text third, int count, double price) override {
        jni_analyticsBuyItem(item, second, third, count, price);
    }
    void attribute(Text token) override { jni_adjust_setEvent(token); }
};

class PhoneGameService final : public GameService {
    void signIn() override { jni_gcSignIn(); }
    void signOut() override { jni_gcSignOut(); }
    bool isSignedIn() override { return jni_gcIsSignedIn(); }
    string playerId() override { return jni_getPlayerId(); }
    void reportScore(int64_t score, const string& id) override { jni_gcReportScore(score, id); }
    void submitAchievement(const string& id, double percent) override { jni_gcSubmitAchievement(id, percent); }
    void showLeaderboard(const string& id) override { jni_gcShowLeaderboard(id); }
    void showAchievements() override { jni_gcShowAchievement(); }
};

class PhoneCommunity final : public Community {
    void start(const string& id, const string& secret, int number) override { jni_cafe_init(id, secret, number); }
    void showHome() override { jni_cafe_startHome(); }
    void showMenu(int menu) override { jni_cafe_startMenu(menu); }
    void showArticle(int article) override { jni_cafe_startArticle(article); }
    void requestLogin() override { jni_cafe_requestLogin(); }
};

class Phone final : public engine::Device {
    // The switch has no default, so a compiler that checks enum switches can point out a new Fact
    // without a case.
    string fact(Fact fact) override {
        switch (fact) {
        case Fact::Id: return jni_getDeviceID();
        case Fact::Name: return jni_getDeviceName();
        case Fact::Model: return jni_getDeviceModel();
        case Fact::UniqueId: return jni_getUUID();
        case Fact::Country: return jni_getCountryCode();
        case Fact::PhoneNumber: return jni_getPhoneNumber();
        case Fact::NetworkOperator: return jni_getNetworkOperatorName();
        }
        // A Fact without a case ends here as an empty text.
        return "";
    }
    int sdkVersion() override { return jni_getSdkVersion(); }
    int networkStatus() override { return jni_getNetworkStatus(); }
    int64_t totalMemory() override { return jni_getTotalMem(); }
    int64_t freeMemory() override { return jni_getAvailMem(); }
    bool hasPackagedFile(const string& path) override { return isExistAssetFile(path); }

    // Takes the box apart for the bridge and returns its number as it is; what the number means
    // isn't interpreted here.
    int showMessageBox(const engine::MessageBox& box) override {
        return jni_showMessageBox(box.title, box.message, box.first, box.second);
    }
    void showToast(const string& text, int duration) override { jni_showToast(text, duration); }
    void openUrl(const string& url) override { jni_openUrl(url); }
    void copyToClipboard(const string& text) override { jni_copyToClipboard(text); }
    // Disabling the idle timer is what keeps the screen on, so the flag passes through without
    // being inverted.
    void keepScreenOn(bool on) override { jni_setIdleTimerDisabled(on); }
    void collectGarbage() override { jni_gc(); }
    float volume() override { return jni_getSystemVolume(); }
    void setVolume(float volume) override { jni_setSystemVolume(volume); }

    // The id given here is the one that cancelReminder() needs later.
    void scheduleReminder(const Reminder& one) override {
        jni_scheduleNotificationWithItem(one.id, one.title, one.text, one.item, one.seconds);
    }
    void cancelReminder(int id) override { jni_cancelNotification(id); }

    // The flag only travels on to the bridge: the helpers in system.cpp pass true when they return
    // the text and false when they drop it.
    string httpGet(const string& url, bool wantsAnswer) override {
        return jni_connectHttpServerAndReceiveStringViaGet(url, wantsAnswer);
    }
    string httpPost(const string& url, const string& body, bool wantsAnswer) override {
        return jni_connectHttpServerAndReceiveStringViaPost(url, body, wantsAnswer);
    }
    bool download(const string& url, const string& file) override { return jni_downloadFileFromUrlWrapper(url, file); }

    void startRemoteValues() override { jni_init_firebase_remote_config(); }
    void refreshRemoteValues() override { jni_update_firebase_remove_config_value(); }
    // Reads only; it neither starts nor refreshes the remote values, which are separate calls.
    string remoteValue(const string& key) override { return jni_get_firebase_remove_config_value(key); }

    // These five getters return references to members, valid only as long as the Phone lives.
    Ads& ads() override { return m_ads; }
    Store& store() override { return m_store; }
    Analytics& analytics() override { return m_analytics; }
    GameService& gameService() override { return m_gameService; }
    Community& community() override { return m_community; }

    // Held by value in their final types. Store's destructor is protected and not virtual, so a
    // store couldn't be deleted through a Store pointer; as a member it is destroyed along with
    // the Phone.
    PhoneAds m_ads;
    PhoneStore m_store;
    PhoneAnalytics m_analytics;
    PhoneGameService m_gameService;
    PhoneCommunity m_community;
};
}

// The caller owns the device. The folder is settled first, so it is never empty once a Phone
// exists.
std::unique_ptr<engine::Device> makePhone() {
    // Only an empty folder is replaced, so one that was set earlier survives this call.
    if (canvas::files::writableFolder().empty())
        canvas::files::setWritableFolder("/"); // until nativeSetArchiveDir: nothing lands in the working folder
    return std::make_unique<Phone>();
}
}
