// The app's service objects, each with the methods that the bridge looks up when it is registered, in that order.
#pragma once
#include "platform/jni/java.h"
#include <atomic>

namespace platform::java {

using std::string;

// Each method adds itself to its Object's list when it is constructed, so the Object must be
// defined first. Inline variables that stand in the same order in every source that includes them
// are initialised in that order; a method above its Object would write into a list that doesn't
// exist yet.
inline Object vqOesRoot{"vqOesRoot"};
// The lookup needs the quoted name and the signature made from the C++ type, here openUrl with
// (Ljava/lang/String;)V. If either differs from the Java class, everything still compiles, and the
// calls report `vqOesRoot.openUrl is missing`. Parameter names such as url are only for the
// reader.
inline Method<void(Text url)> jni_openUrl{vqOesRoot, "openUrl"};
inline Method<int(Text title, Text text, Text first, Text second)> jni_showMessageBox{vqOesRoot, "showMessageBox"};
inline Method<void()> jni_vibrate{vqOesRoot, "vibrate"};
inline Method<string()> jni_getDeviceID{vqOesRoot, "getDeviceID"};
inline Method<string()> jni_getDeviceName{vqOesRoot, "getDeviceName"};
inline Method<string()> jni_getDeviceModel{vqOesRoot, "getDeviceModel"};
inline Method<int64_t()> jni_getAvailMem{vqOesRoot, "getAvailMem"};
inline Method<int64_t()> jni_getTotalMem{vqOesRoot, "getTotalMem"};
inline Method<string()> jni_getCountryCode{vqOesRoot, "getCountryCode"};
inline Method<string()> jni_getPhoneNumber{vqOesRoot, "getPhoneNumber"};
inline Method<string()> jni_getNetworkOperatorName{vqOesRoot, "getNetworkOperatorName"};
inline Method<string()> jni_getUUID{vqOesRoot, "getUUID"};
// Only the quoted name is looked up; the C++ one may differ, as here and at jni_getPlayerId.
inline Method<int()> jni_getAndroidVersion{vqOesRoot, "getAndroidOsVersion"};
inline Method<bool()> jni_isTablet{vqOesRoot, "isTablet"};
// Runs on the calling thread, which waits until Java returns. A failed call gives "", the same as
// an empty answer.
inline Method<string(Text url, bool wantsAnswer)> jni_connectHttpServerAndReceiveStringViaGet{
    vqOesRoot, "connectHttpServerAndReceiveStringViaGet"};
inline Method<string(Text url, Text body, bool wantsAnswer)> jni_connectHttpServerAndReceiveStringViaPost{
    vqOesRoot, "connectHttpServerAndReceiveStringViaPost"};
inline Method<bool(Text url, Text file)> jni_downloadFileFromUrlWrapper{vqOesRoot, "downloadFileFromUrlWrapper"};
inline Method<int()> jni_getNetworkStatus{vqOesRoot, "getNetworkStatus"};
// The three texts have the same type: two in the wrong order still compile and still match the
// signature.
inline Method<void(int, Text, Text, Text, int)> jni_scheduleNotificationWithItem{vqOesRoot,
                                                                                 "scheduleNotificationWithItem"};
inline Method<void(int id)> jni_cancelNotification{vqOesRoot, "cancelNotification"};
inline Method<void()> jni_cancelAllNotification{vqOesRoot, "cancelAllNotification"};
inline Method<void()> jni_gc{vqOesRoot, "gc"};
inline Method<void(bool)> jni_setIdleTimerDisabled{vqOesRoot, "setIdleTimerDisabled"};
// The number comes first here, giving (JLjava/lang/String;)V; jni_gcSubmitAchievement has the id
// first, giving (Ljava/lang/String;D)V. The order is part of the signature.
inline Method<void(int64_t score, Text id)> jni_gcReportScore{vqOesRoot, "gcReportScore"};
inline Method<void(Text id)> jni_gcShowLeaderboard{vqOesRoot, "gcShowLeaderboard"};
inline Method<void()> jni_gcShowAchievement{vqOesRoot, "gcShowAchievement"};
inline Method<void(Text id, double percent)> jni_gcSubmitAchievement{vqOesRoot, "gcSubmitAchievement"};
inline Method<void()> jni_gcSignIn{vqOesRoot, "gcSignIn"};
inline Method<void()> jni_gcSignOut{vqOesRoot, "gcSignOut"};
inline Method<bool()> jni_gcIsSignedIn{vqOesRoot, "gcIsSignedIn"};
inline Method<string()> jni_getPlayerId{vqOesRoot, "gcGetPlayerId"};
inline Method<float()> jni_getSystemVolume{vqOesRoot, "getSystemVolume"};
inline Method<void(float)> jni_setSystemVolume{vqOesRoot, "setSystemVolume"};
inline Method<void(Text, int duration)> jni_showToast{vqOesRoot, "showToast"};
inline Method<int()> jni_getSdkVersion{vqOesRoot, "getSDKVersion"};
inline Method<bool()> jni_requestReadPermission{vqOesRoot, "requestReadPermission"};
inline Method<bool()> jni_hasReadPermission{vqOesRoot, "hasReadPermission"};
inline Method<void(Text)> jni_copyToClipboard{vqOesRoot, "copyToClipboard"};
inline Method<void()> jni_init_firebase_remote_config{vqOesRoot, "initFirebaseRemoteConfig"};
// The quoted spelling is part of the lookup, `Remove` included, so it can change only together
// with the Java method.
inline Method<void()> jni_update_firebase_remove_config_value{vqOesRoot, "updateFirebaseRemoveConfigValue"};
inline Method<string(Text key)> jni_get_firebase_remove_config_value{vqOesRoot, "getFirebaseRemoveConfigValue"};
// Atomic, as nativeSetReadPermissionResult writes it on Java's thread, without a step on the game
// thread. It is false until Java reports.
inline std::atomic<bool> g_isAndroidReadPermissionIsGranted = false; // the answer to requestReadPermission

inline Object vqAndroidFile{"vqAndroidFile"};
// Bytes makes [B, so the content arrives unchanged, zeros included; a string would be converted
// from UTF-16. A failure gives an empty result, which looks like an empty file.
inline Method<Bytes(Text name)> getAssetsFile{vqAndroidFile, "getFileData"};
inline Method<int()> getAssetFileSize{vqAndroidFile, "getFileSize"};
inline Method<bool(Text name)> isExistAssetFile{vqAndroidFile, "isExistAssetFile"};

// --- analytics and attribution ---

inline Object vqAnalytics{"vqAnalytics"};
inline Method<void(Text name)> jni_analyticsTrackPage{vqAnalytics, "analyticsTrackPage"};
// Methods are variables and can't be overloaded in C++, so a second form needs a name of its own.
inline Method<void(Text name, bool)> jni_analyticsTrackPage2{vqAnalytics, "analyticsTrackPage2"};
inline Method<void(Text name)> jni_analyticsLogEvent{vqAnalytics, "analyticsLogEvent"};
// The span only borrows the caller's strings. They are copied into a new Java array before the
// call runs, so they need to live no longer than the call; an empty span gives an empty array, not
// null.
inline Method<void(Text name, Texts pairs)> jni_analyticsLogEventEx{vqAnalytics, "analyticsLogEventEx"};
inline Method<void(Text, Text, Text, int)> jni_analyticsTrackEvent{vqAnalytics, "analyticsTrackEvent"};
inline Method<void(Text, Text, Text, int, double)> jni_analyticsBuyItem{vqAnalytics, "analyticsBuyItem"};
inline Method<void()> jni_analyticsDispath{vqAnalytics, "analyticsDispath"};
inline Method<void(Text, int, int, Text, Text)> jni_analyticsLogEventByType{vqAnalytics, "analyticsLogEventByType"};

inline Object adjustManager{"adjustManager"};
inline Method<void(Text token)> jni_adjust_setEvent{adjustManager, "setEvent"};

inline Object kochavaManager{"kochavaManager"};
inline Method<void(Text name, Text value)> jni_vqKochava_trackEvent{kochavaManager, "trackEvent"};
inline Method<void(Text, Text, Text)> jni_vqKochava_trackLevelComplete{kochavaManager, "trackEventLevelComplete"};

// --- ads: the game shows those of the first manager ---

inline Object vqAdxManager{"vqAdxManager"};
// Returns no outcome; the ADX entries bring what happens later to vqAdxListener.
inline Method<void()> jni_adx_showInterstitial{vqAdxManager, "showInterstitial"};
// Also false as long as no manager is registered, and then each question reports an error.
inline Method<bool()> jni_adx_isCanShowInterstitial{vqAdxManager, "isCanShowInterstitial"};
inline Method<void()> jni_adx_interstitialLoadRequest{vqAdxManager, "interstitialLoadRequest"};
inline Method<void()> jni_adx_showRewardBanner{vqAdxManager, "showRewardBanner"};
inline Method<bool()> jni_adx_isCanShowRewardBanner{vqAdxManager, "isCanShowRewardBanner"};
inline Method<void()> jni_adx_rewardLoadRequest{vqAdxManager, "rewardLoadRequest"};

inline Object bannerManager{"bannerManager"};
inline Method<void()> jni_creaeAD{bannerManager, "createAD"};
// The lookup compares upper and lower case too: removeAd here, but createAD and resetAD beside it.
inline Method<void()> jni_removeAD{bannerManager, "removeAd"};
inline Method<void()> jni_resetAD{bannerManager, "resetAD"};

inline Object unityManager{"unityManager"};
inline Method<void()> unityShowAd{unityManager, "showAd"};
inline Method<bool()> isCanshowUnityAd{unityManager, "isCanShowAd"};

inline Object vungleManager{"vungleManager"};
inline Method<bool(Text placement)> vungleShowAd{vungleManager, "showAd"};
inline Method<bool(Text placement)> isCanshowVungleAd{vungleManager, "isCanShowAd"};
inline Method<bool(Text placement)> loadVungleAds{vungleManager, "loadAd"};
inline Method<bool()> isVungleInitialized{vungleManager, "isInitialized"};

inline Object admobManager{"admobManager"};
inline Method<void()> jni_showAdmobAds{admobManager, "showAdmobAds"};
inline Method<bool()> jni_isCanShowAdmobAds{admobManager, "isCanShowAdmobAds"};
inline Method<void()> jni_admobLoadRequest{admobManager, "admobLoadRequest"};

inline Object adColonyManager{"adColonyManager"};
inline Method<bool(Text zone)> jni_requestInterstitial{adColonyManager, "requestInterstitial"};
inline Method<void()> jni_showInterstitial{adColonyManager, "showInterstitial"};
inline Method<bool()> jni_isCanShowInterstitial{adColonyManager, "isCanShowInterstitial"};

inline Object vqTapjoyManager{"vqTapjoyManager"};
inline Method<void(Text placement)> jni_vqTapjoy_requestPlacement{vqTapjoyManager, "requestPlacement"};
inline Method<bool(Text placement)> jni_vqTapjoy_showPlacement{vqTapjoyManager, "showPlacement"};
inline Method<bool(Text placement)> jni_vqTapjoy_placementAvailable{vqTapjoyManager, "isPlacementAvailable"};
inline Method<void(int)> jni_vqTapjoy_setUserLevel{vqTapjoyManager, "setUserLevel"};
inline Method<void(Text)> jni_vqTapjoy_setUserID{vqTapjoyManager, "setUserID"};
inline Method<void(int, Text)> jni_vqTapjoy_setUserCohortVariable{vqTapjoyManager, "setUserCohortVariable"};
inline Method<void()> jni_vqTapjoy_requestCurrencyBalance{vqTapjoyManager, "requestCurrencyBalance"};
inline Method<void(int amount)> tapjoySpend{vqTapjoyManager, "spendCurrency"};
inline Method<void(Text, Text, Text, Text, Text, int64_t)> jni_tapjoy_trackEvent{vqTapjoyManager, "trackEvent"};
// Atomic, as nativeOnTapjoyUpdateCurrency stores it on Java's thread while the game may read it or
// subtract.
inline std::atomic<int> tapjoyBalance = 0; // as Java told it last, less what was spent since
// Doesn't ask Java: it gives 0 until the first update and the kept number after that.
inline int jni_vqTapjoy_getCurrencyBalance() { return tapjoyBalance; }
inline void jni_vqTapjoy_spendCurrency(int amount) {
    // Subtracted before Java is told. With 100 and an amount of 30 it is 70; if Java reports its
    // new 70 during the call, that stays. The other way round the 30 would go off twice and leave
    // 40.
    tapjoyBalance -= amount;
    tapjoySpend(amount);
}

// --- logins and the community ---

inline Object vqFacebookManager{"vqFacebookManager"};
// Gives no result; Java reports a change through nativechangeLoginState and nativeupdateLoginInfo.
inline Method<void()> jni_facebook_login{vqFacebookManager, "login"};
inline Method<void()> jni_facebook_logout{vqFacebookManager, "logout"};
inline Method<bool()> jni_facebook_is_loginned{vqFacebookManager, "is_loginned"};
inline Method<void()> jni_update_facebook_login_info{vqFacebookManager, "update_facebook_login_info"};

inline Object vqNaverCafe{"vqNaverCafe"};
inline Method<void(Text clientId, Text clientSecret, int cafeId)> jni_cafe_init{vqNaverCafe, "init"};
inline Method<void()> jni_cafe_startHome{vqNaverCafe, "startHome"};
inline Method<void(int)> jni_cafe_startMenu{vqNaverCafe, "startMenu"};
inline Method<void(int)> jni_cafe_startArticle{vqNaverCafe, "startArticle"};
// Gives no result; nativeOnLoggedIn brings `ok` to cafe::NaverIdLoginListener.
inline Method<void()> jni_cafe_requestLogin{vqNaverCafe, "requestLogin"};
}
