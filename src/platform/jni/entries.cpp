// What Java calls, one row each: name, parameters, effect. An entry may come on any thread, also before the game stands
// or after its end. Registrations and setters act at once; every result goes to the game thread first.
#include "canvas/files.h"
#include "canvas/log.h"
#include "engine/engine_root.h"
#include "engine/logger.h"
#include "platform/ads.h"
#include "platform/community.h"
#include "platform/game_service.h"
#include "platform/jni/methods.h"
#include "platform/other_ads.h"
#include "platform/other_logins.h"
#include <jni.h>

using namespace platform;
using namespace platform::java;

namespace {

// Runs one row's effect and stops whatever it throws, as a C++ exception must not unwind into
// Java's frames. ENTRY puts the whole effect in the lambda, conversions such as textOf included,
// so a failure there ends here too. Should the report itself throw, noexcept ends the program
// instead.
void shielded(const char* entry, const std::function<void()>& effect) noexcept {
    try {
        // Runs at once on Java's thread, while the jobject and jstring parameters are still valid.
        // What is meant for later must first become a C++ value, as textOf makes it, or a global
        // reference, as take makes it.
        effect();
    } catch (...) { // Java could do nothing with it but die
        canvas::reportError(std::string(entry) + " failed");
    }
}

// Queues a step for the engine root. A plain member function fits too: std::function calls
// &vqEngineRoot::onPause on the root it is given.
void toEngineRoot(std::function<void(vqEngineRoot&)> what) {
    // The root is looked up when the step runs, not when it is queued, since it may appear or end
    // in between; without one the step does nothing.
    toGameThread([what = std::move(what)] {
        if (vqEngineRoot* root = vqEngineRoot::ifAny())
            what(*root);
    });
}

void answerBox(int box, int button) {
    toEngineRoot([=](vqEngineRoot& root) {
        // Logged in the step itself, so the line is written only when there is a root to take the
        // answer.
        vqLogger::the().log(vqLogger::Info, "Java_com_vq_lumo_lumoJNI_nativeOnClickDialogBox 1 = %d", box);
        root.answerMessageBox(box, button);
    });
}

void takeFileService(jobject object) {
    toEngineRoot(
        [](vqEngineRoot&) { vqLogger::the().log(vqLogger::Info, "Java_com_vq_lumo_lumoJNI_nativeSetAndroidFile"); });
    // This can't move into the step above: `object` is a local reference, which ends when the
    // entry returns. Only the log line waits for the game thread, and it is dropped if there is no
    // root then.
    vqAndroidFile.take(object);
}

// textOf makes "" of a null string, so a null path and an empty one both end as "/"; any other
// goes on as it is.
void setArchiveFolder(const string& path) { canvas::files::setWritableFolder(path.empty() ? "/" : path); }
}

// Puts JNI's two leading parameters before a row's own. __VA_OPT__ adds the comma only if there
// are some: () becomes (JNIEnv*, jobject), and (jint box, jint button) becomes (JNIEnv*, jobject,
// jint box, jint button). The environment stays unnamed, as textOf and take find that of the
// thread themselves.
#define WITH_ENVIRONMENT(...) (JNIEnv*, jobject __VA_OPT__(, ) __VA_ARGS__)
// Makes one exported function of a row. `parameters` brings its own parentheses, which turn
// WITH_ENVIRONMENT before it into a macro call. extern "C" keeps the name as JNI looks for it. A
// row may leave out its effect: the function then does nothing, but Java still finds it instead of
// throwing UnsatisfiedLinkError.
#define ENTRY(name, parameters, ...)                                                                                   \
    extern "C" JNIEXPORT void JNICALL name WITH_ENVIRONMENT parameters {                                               \
        shielded(#name, [&] { __VA_ARGS__; });                                                                         \
    }
// The pasted name must equal that of the native method in com.vq.lumo.lumoJNI, letter for letter;
// an underscore in it would have to be written _1. JNI's short names carry no parameter types, so
// a row whose parameters differ from Java's declaration still links and then reads wrong
// arguments.
#define LUMO(name, ...) ENTRY(Java_com_vq_lumo_lumoJNI_##name, __VA_ARGS__)
// The class is part of the exported name, so a native method that moves to another Java class
// needs another macro for its row.
#define ADX(name, ...) ENTRY(Java_com_vq_lumo_vqAdxManager_##name, __VA_ARGS__)
#define CAFE(name, ...) ENTRY(Java_naver_cafe_CafeSdk_##name, __VA_ARGS__)

// --- registrations ---
LUMO(nativeSetOesRoot, (jobject object), vqOesRoot.take(object))
LUMO(nativeSetAndroidFile, (jobject object), takeFileService(object))
LUMO(nativeSetAnalytics, (jobject object), vqAnalytics.take(object))
LUMO(nativeSetAdjustManager, (jobject object), adjustManager.take(object))
LUMO(nativeSetKochavaManager, (jobject object), kochavaManager.take(object))
LUMO(nativeSetAppsFlyerManager, (jobject))
ADX(nativeSetAdxManager, (jobject object), vqAdxManager.take(object))
LUMO(nativeSetAdManager, (jobject object), bannerManager.take(object))
LUMO(nativeSetUnityAdManager, (jobject object), unityManager.take(object))
LUMO(nativeSetVungleAdManager, (jobject object), vungleManager.take(object))
LUMO(nativeSetAdmobManager, (jobject object), admobManager.take(object))
LUMO(nativeSetAdColony, (jobject object), adColonyManager.take(object))
LUMO(nativeSetTapjoyManager, (jobject object), vqTapjoyManager.take(object))
LUMO(nativeSetFacebookManager, (jobject object), vqFacebookManager.take(object))
LUMO(nativeNaveCafe, (jobject object), vqNaverCafe.take(object))

// --- the app ---
LUMO(nativeSetVersion, (jstring text), vqEngineRoot::setVersion(textOf(text)))
LUMO(nativeSetVersionString, (jstring text), vqEngineRoot::setVersionString(textOf(text)))
LUMO(nativeSetGCMID, (jstring id), vqEngineRoot::setGCMID(textOf(id)))
LUMO(nativeSetArchiveDir, (jstring path), setArchiveFolder(textOf(path)))
LUMO(nativeSetReadPermissionResult, (jboolean granted), g_isAndroidReadPermissionIsGranted = granted)
LUMO(nativeOnPause, (), toEngineRoot(&vqEngineRoot::onPause))
LUMO(nativeOnStop, (), toEngineRoot(&vqEngineRoot::onStop))
LUMO(nativeOnStart, (), toEngineRoot(&vqEngineRoot::onStart))
LUMO(nativeOnClickDialogBox, (jint box, jint button), answerBox(box, button))

// --- the game service ---
LUMO(processGameCenterAuth, (jint result), tell(&vqGameCenterListener::processGameCenterAuth, result))
LUMO(nativeOnGoogleLoggedOut, (), signedOutOfGameService())

// --- the game's ads ---
ADX(nativeOnAdxRewardVideoCompleted, (jstring reward, jint amount),
    tell(&vqAdxListener::OnAdxRewardVideoCompleted, textOf(reward), amount))
ADX(nativeOnAdxRewardVideoClosed, (), tell(&vqAdxListener::OnAdxRewardVideoClosed))
ADX(nativeOnInterstitialShown, (), tell(&vqAdxListener::OnAdxInterstitialClosed))
ADX(nativeOnAdxInterstitialDismissed, (), tell(&vqAdxListener::OnAdxInterstitialClosed))
ADX(nativeOnInterstitialClicked, ())
ADX(nativeOnInterstitialFailed, ())

// --- the other ad networks ---
LUMO(nativeOnVideoCompleted, (jstring placement, jboolean flag),
     tell(&vqUnityAdsListener::onVideoCompleted, textOf(placement), flag))
LUMO(nativeOnVungleVideoCompleted, (jstring placement, jboolean first, jboolean second),
     tell(&vqVungleAdsListener::onVideoCompleted, textOf(placement), first, second))
LUMO(nativeOnVungleonAdStart, (jstring placement), tell(&vqVungleAdsListener::onAdStart, textOf(placement)))
LUMO(nativeOnAdmobVideoCompleted, (jstring reward, jint amount),
     tell(&vqAdmobListener::onVideoCompleted, textOf(reward), amount))
LUMO(nativeOnAdmobVideoClosed, (), tell(&vqAdmobListener::onVideoClosed))
LUMO(nativeOnAdColonyVideoCompleted, (jstring zone, jboolean flag),
     tell(&vqAdColonyListener::onVideoCompleted, textOf(zone), flag))
LUMO(nativeSetTapjoyInitSDKSuccess, (jboolean success), vqTapjoy_setSDKInitSuccess(success))
LUMO(nativeOnTapjoyDidRequestPurchase, (jstring placement, jstring product),
     tell(&vqTapjoyListener::didRequestPurchase, textOf(placement), textOf(product)))
LUMO(nativeOnTapjoyDidRequestReward, (jstring placement, jstring item, jint amount),
     tell(&vqTapjoyListener::didRequestReward, textOf(placement), textOf(item), amount))
LUMO(nativeOnTapjoyDidRequestCurrency, (jstring placement, jstring currency, jint amount),
     tell(&vqTapjoyListener::didRequestCurrency, textOf(placement), textOf(currency), amount))
LUMO(nativeOnTapjoyUpdateCurrency, (jstring, jint balance), tapjoyBalance = balance)
LUMO(nativeOnTapjoyContentDidDisppear, (jstring placement),
     tell(&vqTapjoyListener::contentDidDisappear, textOf(placement)))

// --- the community and the logins ---
CAFE(nativeOnSdkStarted, (), tell(&cafe::CafeListener::onCafeSdkStarted))
CAFE(nativeOnSdkStopped, (), tell(&cafe::CafeListener::onCafeSdkStopped))
CAFE(nativeOnClickAppSchemeBanner, (jstring link),
     tell(&cafe::CafeListener::onCafeSdkClickAppSchemeBanner, textOf(link)))
CAFE(nativeOnLoggedIn, (jboolean ok), tell(&cafe::NaverIdLoginListener::onNaverIdLoggedIn, ok))
CAFE(nativeOnNaverIdLoginResult, (jboolean ok, jint number, jstring response),
     tell(&cafe::NaverIdLoginListener::onNaverIdLoginResult, ok, number, textOf(response)))
CAFE(nativeOnGetProfileResult, (jstring profile),
     tell(&cafe::NaverIdLoginGetProfileListener::onNaverIdProfileResult, textOf(profile)))
LUMO(nativechangeLoginState, (jboolean first, jboolean second),
     tell(&vqFacebookListener::changeLoginState, first == 1, second == 1))
LUMO(nativeupdateLoginInfo, (jstring first, jstring second, jstring third, jboolean flag),
     tell(&vqFacebookListener::updateLoginInfo, {{textOf(first), textOf(second), textOf(third)}, flag == 1}))

// The game has no use for these, and reads none of their arguments.
CAFE(nativeOnJoined, ())
CAFE(nativeOnPostedArticle, ())
CAFE(nativeOnPostedComment, ())
CAFE(nativeOnVoted, ())
CAFE(nativeOnWidgetScreenshotClick, ())
CAFE(nativeOnRecordFinished, ())
CAFE(nativeOnStartRecord, ())
CAFE(nativeOnErrorRecord, ())
CAFE(nativeOnFinishRecord, ())
