package standins;

import static com.vq.lumo.lumoJNI.*;
import static naver.cafe.CafeSdk.*;
import static standins.App.*;

import com.vq.lumo.vqAdxManager;
import java.util.List;

/** The phone's service objects. Each call is noted with its arguments; sign-ins go as the settings say. */
final class Services {
    static List<Object> registerAll() {
        return List.of(
            with(new Root(), o -> nativeSetOesRoot(o)),
            with(new Files(), o -> nativeSetAndroidFile(o)),
            with(new Analytics(), o -> nativeSetAnalytics(o)),
            with(new Adjust(), o -> nativeSetAdjustManager(o)),
            with(new Kochava(), o -> nativeSetKochavaManager(o)),
            with(new vqAdxManager(), o -> vqAdxManager.nativeSetAdxManager(o)),
            with(new Banner(), o -> nativeSetAdManager(o)),
            with(new Unity(), o -> nativeSetUnityAdManager(o)),
            with(new Vungle(), o -> nativeSetVungleAdManager(o)),
            with(new Admob(), o -> nativeSetAdmobManager(o)),
            with(new AdColony(), o -> nativeSetAdColony(o)),
            with(new Tapjoy(), o -> nativeSetTapjoyManager(o)),
            with(new Facebook(), o -> nativeSetFacebookManager(o)),
            with(new Community(), o -> nativeNaveCafe(o)));
    }

    private static Object with(Object service, java.util.function.Consumer<Object> entry) {
        entry.accept(service);
        return service;
    }

    private static boolean signsIn() { return setting("sign_in").equals("accept"); }

    static class Root {
        private int lastBox = 100;
        private boolean signedIn;

        public void openUrl(String url) { note(url); }
        public int showMessageBox(String title, String text, String first, String second) {
            return answer(++lastBox, title, text, first, second);
        }
        public void vibrate() { note(); }
        public String getDeviceID() { return answer("id"); }
        public String getDeviceName() { return answer("name"); }
        public String getDeviceModel() { return answer("model"); }
        public long getAvailMem() { return answer(5_000_000_000L); }
        public long getTotalMem() { return answer(8_000_000_000L); }
        public String getCountryCode() { return answer("KR"); }
        public String getPhoneNumber() { return answer(null); }
        public String getNetworkOperatorName() { return answer("operator"); }
        public String getUUID() { return answer("uuid"); }
        public int getAndroidOsVersion() { return answer(13); }
        public boolean isTablet() { return answer(true); }
        public String connectHttpServerAndReceiveStringViaGet(String url, boolean flag) {
            return answer("got", url, flag);
        }
        public String connectHttpServerAndReceiveStringViaPost(String url, String body, boolean flag) {
            return answer("posted", url, body, flag);
        }
        public boolean downloadFileFromUrlWrapper(String url, String file) { return answer(true, url, file); }
        public int getNetworkStatus() { return answer(4); }
        public void scheduleNotificationWithItem(int a, String b, String c, String d, int e) { note(a, b, c, d, e); }
        public void cancelNotification(int id) { note(id); }
        public void cancelAllNotification() { note(); }
        public void gc() { note(); }
        public void setIdleTimerDisabled(boolean on) { note(on); }
        public void gcReportScore(long score, String id) { note(score, id); }
        public void gcShowLeaderboard(String id) { note(id); }
        public void gcShowAchievement() { note(); }
        public void gcSubmitAchievement(String id, double percent) { note(id, percent); }
        public void gcSignIn() {
            note();
            final int result = (signedIn = signsIn()) ? 0 : 12501;
            later(() -> processGameCenterAuth(result));
        }
        public void gcSignOut() {
            note();
            signedIn = false;
        }
        public boolean gcIsSignedIn() { return answer(signedIn); }
        public String gcGetPlayerId() { return answer(signedIn ? setting("account") : null); }
        public float getSystemVolume() { return answer(0.75f); }
        public void setSystemVolume(float volume) { note(volume); }
        public void showToast(String text, int duration) { note(text, duration); }
        public int getSDKVersion() { return answer(33); }
        public boolean requestReadPermission() { return answer(true); }
        public boolean hasReadPermission() { return answer(false); }
        public void copyToClipboard(String text) { note(text); }
        public void initFirebaseRemoteConfig() { note(); }
        public void updateFirebaseRemoveConfigValue() { note(); }
        public String getFirebaseRemoveConfigValue(String key) { return answer("true", key); }
    }

    static class Files {
        public byte[] getFileData(String name) { return answer(new byte[] {'a', 0, 'b'}, name); }
        public int getFileSize() { return answer(3); }
        public boolean isExistAssetFile(String name) { return answer(!name.contains("missing"), name); }
    }

    static class Analytics {
        public void analyticsTrackPage(String name) { note(name); }
        public void analyticsTrackPage2(String name, boolean flag) { note(name, flag); }
        public void analyticsLogEvent(String name) { note(name); }
        public void analyticsLogEventEx(String name, String[] pairs) { note(name, String.join(", ", pairs)); }
        public void analyticsTrackEvent(String a, String b, String c, int value) { note(a, b, c, value); }
        public void analyticsBuyItem(String a, String b, String c, int count, double price) {
            note(a, b, c, count, price);
        }
        public void analyticsDispath() { note(); }
        public void analyticsLogEventByType(String name, int a, int b, String c, String d) { note(name, a, b, c, d); }
    }

    static class Adjust {
        public void setEvent(String token) { note(token); }
    }

    static class Kochava {
        public void trackEvent(String name, String value) { note(name, value); }
        public void trackEventLevelComplete(String a, String b, String c) { note(a, b, c); }
    }

    static class Banner {
        public void createAD() { note(); }
        public void removeAd() { note(); }
        public void resetAD() { note(); }
    }

    static class Unity {
        public void showAd() { note(); }
        public boolean isCanShowAd() { return answer(true); }
    }

    static class Vungle {
        public boolean showAd(String placement) { return answer(true, placement); }
        public boolean isCanShowAd(String placement) { return answer(true, placement); }
        public boolean loadAd(String placement) { return answer(true, placement); }
        public boolean isInitialized() { return answer(true); }
    }

    static class Admob {
        public void showAdmobAds() { note(); }
        public boolean isCanShowAdmobAds() { return answer(true); }
        public void admobLoadRequest() { note(); }
    }

    static class AdColony {
        public boolean requestInterstitial(String zone) { return answer(true, zone); }
        public void showInterstitial() { note(); }
        public boolean isCanShowInterstitial() { return answer(true); }
    }

    static class Tapjoy {
        public void requestPlacement(String placement) { note(placement); }
        public boolean showPlacement(String placement) { return answer(true, placement); }
        public boolean isPlacementAvailable(String placement) { return answer(true, placement); }
        public void setUserLevel(int level) { note(level); }
        public void setUserID(String id) { note(id); }
        public void setUserCohortVariable(int index, String value) { note(index, value); }
        public void requestCurrencyBalance() { note(); }
        public void spendCurrency(int amount) { note(amount); }
        public void trackEvent(String a, String b, String c, String d, String e, long f) { note(a, b, c, d, e, f); }
    }

    static class Facebook {
        public void login() { note(); }
        public void logout() { note(); }
        public boolean is_loginned() { return answer(true); }
        public void update_facebook_login_info() { note(); }
    }

    static class Community {
        public void init(String clientId, String clientSecret, int cafeId) { note(clientId, clientSecret, cafeId); }
        public void startHome() {
            note();
            later(() -> nativeOnSdkStarted());
        }
        public void startMenu(int menu) { note(menu); }
        public void startArticle(int article) {
            note(article);
            later(() -> nativeOnSdkStarted());
        }
        public void requestLogin() {
            note();
            final boolean ok = signsIn();
            final String response = "{\"resultcode\":\"00\",\"response\":{\"id\":\"" + setting("account") + "\"}}";
            later(() -> nativeOnNaverIdLoginResult(ok, 0, ok ? response : null)); // first: only this one holds the id
            later(() -> nativeOnLoggedIn(ok));
        }
    }
}
