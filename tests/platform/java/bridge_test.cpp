// The bridge, inside a JVM. What the desktop can do too stands in ../services_test.cpp, which runs here as well.
#include "engine/file.h"
#include "engine/lib.h"
#include "net/login_manager.h"
#include "platform/ads.h"
#include "platform/java/app.h"
#include "platform/jni/methods.h"
#include "platform/other_ads.h"
#include "platform/outside.h"
#include "platform/store.h"
#include "platform/system.h"
#include "support/game_fixture.h"
#include "support/running_game.h"
#include <thread>

using namespace platform::java;
using javaApp::enter;
using outside::Calls;
using outside::takeCalls;

namespace {

TEST(Bridge, theGameGoesFromTheLogosToTheTown) {
    const Device device;
    // Set here for the path check alone; the run sets it again when it starts.
    enter("nativeSetArchiveDir", {device.folder + "archive"});
    std::filesystem::create_directory(device.folder + "archive");
    // The path is built from the archive folder, not from the device's own one.
    EXPECT_EQ(vqFile::getRealPath("gp.vq"), device.folder + "archive/gp.vq");
    const std::string archive = canvas::files::writableFolder();

    GameRun run(device, [&] { enter("nativeSetArchiveDir", {device.folder + "archive"}); });
    run.goToTown();
    EXPECT_TRUE(vqSave::the().saveGame(true));
    // The save must land in the folder Java named; the next line makes sure that it did not go to
    // the device's folder as well.
    EXPECT_TRUE(std::filesystem::exists(archive + "gp.vq"));
    EXPECT_FALSE(std::filesystem::exists(device.folder + "gp.vq"));

    const Calls calls = takeCalls();
    // Each call must appear at least once; order and number are left open, as the way to the town
    // may change.
    for (const char* call : {"analyticsTrackPage2(st_loading, false)", "initFirebaseRemoteConfig()", "gcSignIn()",
                             "init(lumo-community-id-00, lumo-key-0, 10000001)",
                             "analyticsTrackEvent(connection, gp, KR, 0)", "analyticsTrackPage2(st_game, false)"})
        EXPECT_GT(std::ranges::count(calls, call), 0) << call;
    // The phone number is never to be asked for on this way.
    EXPECT_EQ(std::ranges::count(calls, "getPhoneNumber()"), 0);
    // These are the phrases the bridge logs when a method is missing, has no object or throws, so
    // none of its calls may have failed.
    EXPECT_EQ(run.count("is missing") + run.count("without its object") + run.count("threw"), 0u);
}

std::vector<Argument> samplesFor(const std::string& signature) {
    // Static, so that it still stands when the caller uses the samples.
    static const std::string texts[] = {"key", "value"};
    std::vector<Argument> samples;
    for (size_t at = 1; signature[at] != ')'; ++at) {
        const std::map<char, Argument> byCode = {{'Z', true}, {'I', 1},         {'J', int64_t(1)},  {'F', 1.f},
                                                 {'D', 1.},   {'L', Text("x")}, {'[', Texts(texts)}};
        // A type code without a sample makes at() throw, so a new kind of parameter cannot pass
        // unnoticed.
        samples.push_back(byCode.at(signature[at]));
        if (signature[at] == 'L' || signature[at] == '[')
            at = signature.find(';', at);
    }
    return samples;
}

// Goes both ways: first from the game into Java through each method of the listed objects, then
// from Java into the game through enterAll. An object new to the bridge has to be added to the
// list.
TEST(Bridge, findsAndCallsEveryMethodOfEveryObject) {
    Game game;
    for (const Object* object : {&vqOesRoot, &vqAndroidFile, &vqAnalytics, &adjustManager, &kochavaManager,
                                 &vqAdxManager, &bannerManager, &unityManager, &vungleManager, &admobManager,
                                 &adColonyManager, &vqTapjoyManager, &vqFacebookManager, &vqNaverCafe})
        for (const AnyMethod* method : object->methods())
            method->call(samplesFor(method->signature()));
    // The totals are written out, so they have to be changed together with the number of methods
    // or entries.
    EXPECT_EQ(javaApp::coverage(), "94 of 94");
    EXPECT_EQ(game.errors, Calls());

    EXPECT_EQ(javaApp::enterAll(), 61);
    // Lets what the entries have queued run while the game still exists.
    outside::settle(game.pilot);
}

TEST(Bridge, eachQuestionIsOneCallWithItsAnswer) {
    Engine engine;
    vqEngineRoot& root = engine.root;
    // Compares the answer and then all calls since the last check, so a second or a different call
    // fails as well. takeCalls empties the list for the next question.
    const auto is = [](auto answer, auto expected, const char* call) {
        EXPECT_EQ(answer, expected) << call;
        EXPECT_EQ(takeCalls(), Calls{call});
    };
    // Drops the calls made while the engine started.
    takeCalls();
    is(root.getDeviceID(), "id", "getDeviceID()");
    is(root.getDeviceName(), "name", "getDeviceName()");
    is(root.getDeviceModel(), "model", "getDeviceModel()");
    is(root.getUUID(), "uuid", "getUUID()");
    is(root.getCountryCode(), "KR", "getCountryCode()");
    is(root.getPhoneNumber(), "", "getPhoneNumber()"); // null
    is(root.getNetworkOperatorName(), "operator", "getNetworkOperatorName()");
    is(root.getNetworkStatus(), 4, "getNetworkStatus()");
    is(root.getAndroidSdkVersion(), 33, "getSDKVersion()");
    is(root.getSystemVolume(), 0.75f, "getSystemVolume()");
    is(root.getFirebaseRemoveConfigValueBoolean("a"), true, "getFirebaseRemoveConfigValue(a)");
    // Both amounts of memory are beyond 32 bits, so a cut to int would show.
    is(vqLib::getFreeMemory(), 5'000'000'000, "getAvailMem()");
    is(vqLib::getResidentMemory(), 8'000'000'000, "getTotalMem()");
    is(vqFile::isExistResourceFile("there.png"), true, "isExistAssetFile(there.png)");
    is(vqFile::isExistResourceFile("missing.png"), false, "isExistAssetFile(missing.png)");
    // The length is given because the data holds a zero byte, at which a plain literal would end.
    is(std::string(getAssetsFile("f")), std::string("a\0b", 3), "getFileData(f)");
    is(connectHttpServerAndReceiveStringViaGet("u"), "got", "connectHttpServerAndReceiveStringViaGet(u, true)");
    is(connectHttpServerAndReceiveStringViaPost("u", "b"), "posted",
       "connectHttpServerAndReceiveStringViaPost(u, b, true)");
    is(downloadFileFromUrl("u", "f"), true, "downloadFileFromUrlWrapper(u, f)");
    is(vqUnityAds_isCanShowUnityAd(), true, "isCanShowAd()");
    is(vqVungleAds_loadAd("p"), true, "loadAd(p)");
    is(vqAdmob_isCanShowAd(), true, "isCanShowAdmobAds()");

    root.openUrl("https://a");
    root.setIdleTimerDisabled(true);
    root.setSystemVoulme(0.5f);
    root.showToast("hello", 5);
    root.copyToClipboard("c");
    root.gc();
    scheduleNotificationWithItem(1000, "a", "b", "c", 60);
    cancelNotification(1000);
    // Nobody takes an answer here, so the last argument is false, while the request above that
    // returns a text passes true.
    connectHttpServerViaGet("u");
    // The payment fails and adds no line to the calls compared next.
    EXPECT_FALSE(platform::Store::the().pay("lumo.sample"));
    EXPECT_EQ(takeCalls(),
              (Calls{"openUrl(https://a)", "setIdleTimerDisabled(true)", "setSystemVolume(0.5)", "showToast(hello, 5)",
                     "copyToClipboard(c)", "gc()", "scheduleNotificationWithItem(1000, a, b, c, 60)",
                     "cancelNotification(1000)", "connectHttpServerAndReceiveStringViaGet(u, false)"}));
}

// There is no pilot here: the values must be readable as soon as the entry returns, unlike the
// results for listeners, which wait for a step.
TEST(Bridge, settersActAtOnce) {
    enter("nativeSetVersion", {"7"});
    enter("nativeSetVersionString", {"1.2"});
    enter("nativeSetGCMID", {"push"});
    enter("nativeSetReadPermissionResult", {"true"});
    enter("nativeSetTapjoyInitSDKSuccess", {"true"});
    enter("nativeOnTapjoyUpdateCurrency", {"gems", "30"});
    jni_vqTapjoy_spendCurrency(12);
    EXPECT_EQ(vqEngineRoot::getVersion() + " " + vqEngineRoot::getVersionString(), "7 1.2");
    EXPECT_EQ(vqEngineRoot::getGCMID(), "push");
    EXPECT_TRUE(g_isAndroidReadPermissionIsGranted && vqTapjoy_isSDKInited());
    // 30 gems came in and 12 were spent, which leaves 18 without asking Java again.
    EXPECT_EQ(jni_vqTapjoy_getCurrencyBalance(), 18);
    // "null" has to end as an empty text and also clear the id set before.
    enter("nativeSetGCMID", {"null"});
    EXPECT_EQ(vqEngineRoot::getGCMID(), "");
}

// Writes down what it hears, and that it hears on the thread that made it.
struct Ear : vqEnginePopupListener, vqAdxListener, vqVungleAdsListener, vqTapjoyListener, vqFacebookListener {
    using Text = const std::string&;
    Calls heard;
    // Taken when the object is made, so an Ear has to be built on the game's thread.
    const std::thread::id own = std::this_thread::get_id();
    // The one place that checks the thread and notes the line; every listener method goes through
    // it.
    void hear(std::string_view pattern, std::initializer_list<canvas::Value> values = {}) {
        EXPECT_EQ(std::this_thread::get_id(), own);
        heard.push_back(canvas::formatText(pattern, values));
    }
    void clickPopupWindow(int64_t box, int button) override { hear("box %d %d", {box, button}); }
    void OnAdxRewardVideoCompleted(Text name, double amount) override { hear("completed %s %.1f", {name, amount}); }
    void OnAdxRewardVideoClosed() override { hear("closed"); }
    void onVideoCompleted(Text place, bool a, bool b) override { hear("video %s %d %d", {place, a, b}); }
    void onAdStart(Text place) override { hear("start %s", {place}); }
    void didRequestPurchase(Text a, Text b) override { hear("purchase %s %s", {a, b}); }
    void didRequestReward(Text a, Text b, int n) override { hear("reward %s %s %d", {a, b, n}); }
    void didRequestCurrency(Text a, Text b, int n) override { hear("currency %s %s %d", {a, b, n}); }
    void contentDidDisappear(Text place) override { hear("gone %s", {place}); }
    void changeLoginState(bool a, bool b) override { hear("state %d %d", {a, b}); }
    void updateLoginInfo(const vqFacebookLoginData& data) override {
        hear("info %s/%s/%s %d", {data.texts[0], data.texts[1], data.texts[2], data.flag});
    }
};

// Each entry stands for a service that calls back at a time of its own. The listeners are
// registered first, then all results are entered, and only a step of the game delivers them, in
// the order in which they came.
TEST(Bridge, resultsOfAnotherThreadAreHeardOnTheGameThreadInOrder) {
    Game game;
    Ear ear;
    game.save.setShowDebugFlag(vqSave::NoAds); // so that Java doesn't answer by itself
    vqAdx_showRewardBanner(&ear);
    vqVungleAds_showAd("p", &ear);
    vqTapjoy_showPlacement("p", &ear);
    facebook_login(&ear);
    enter("nativeOnAdxRewardVideoCompleted", {"x", "5"});
    enter("nativeOnAdxRewardVideoClosed");
    enter("nativeOnVungleonAdStart", {"p"});
    enter("nativeOnVungleVideoCompleted", {"p", "true", "false"});
    enter("nativeOnTapjoyDidRequestPurchase", {"a", "b"});
    enter("nativeOnTapjoyDidRequestReward", {"a", "b", "1"});
    enter("nativeOnTapjoyDidRequestCurrency", {"a", "b", "2"});
    enter("nativeOnTapjoyContentDidDisppear", {"p"});
    enter("nativechangeLoginState", {"false", "true"});
    enter("nativeupdateLoginInfo", {"a", "null", "c", "true"});
    // Nothing may be heard before the step, or a listener would run in the middle of the game's
    // work.
    EXPECT_EQ(ear.heard, Calls());
    game.pilot.steps(1);
    // Flags arrive as 1 and 0, and the "null" in the login info becomes the empty text between the
    // two slashes.
    EXPECT_EQ(ear.heard, (Calls{"completed x 5.0", "closed", "start p", "video p 1 0", "purchase a b", "reward a b 1",
                                "currency a b 2", "gone p", "state 0 1", "info a//c 1"}));
}

TEST(Bridge, messageBoxesReachTheirOwnListeners) {
    Engine engine;
    Ear first, second;
    takeCalls();
    engine.root.showQuestionMessageBox("Leave?", "Really", &first);
    engine.root.addMessageBox("Hello", "there", "OK", &second);
    // The box with one button sends an empty text for the missing second one.
    EXPECT_EQ(takeCalls(), (Calls{"showMessageBox(Leave?, Really, YES, NO)", "showMessageBox(Hello, there, OK, )"}));
    // The ids count up from 101 in a new engine, so the second box is 102. It is answered first,
    // to show that the id picks the listener and not the order of opening.
    enter("nativeOnClickDialogBox", {"102", "1"});
    // No box has this id, so the answer must reach nobody.
    enter("nativeOnClickDialogBox", {"7", "1"});
    enter("nativeOnClickDialogBox", {"101", "0"});
    engine.pilot.steps(1);
    EXPECT_EQ(first.heard, Calls{"box 101 0"});
    EXPECT_EQ(second.heard, Calls{"box 102 1"});
}

// Both sign-ins are accepted, and the game service counts as signed in, yet no login record may be
// kept: without an id there is nothing to find the account by again.
TEST(Bridge, aSignInWithoutAnIdIsNobodysAccount) {
    Game game;
    engine::settings::set("sign_in", "accept");
    game.game.initSocialLogin();
    cafe::NaverIdLogin::requestLogin(&game.game);
    outside::settle(game.pilot);
    EXPECT_TRUE(game.game.isGameCenterSignedIn());
    EXPECT_TRUE(vqLoginManager::the().records().empty());
}

TEST(Bridge, textsCrossWhole) {
    // Java counts in UTF-16 units: the Korean letter is one, while the emoji needs the pair d83d
    // de00.
    EXPECT_EQ(javaApp::unitsOf("a한😀"), "61 d55c d83d de00");
    // The zero byte must not end the text, so the length is given. FF cannot occur in UTF-8 and
    // becomes the replacement character fffd.
    EXPECT_EQ(javaApp::unitsOf(Text("\0\xFF!", 3)), "0 fffd 21");
    EXPECT_EQ(javaApp::echo("a한😀", {}), "a한😀");
    // The other direction: what Java sends that has no valid UTF-8 form is replaced, and the
    // letters around it stay.
    EXPECT_EQ(javaApp::brokenText(), "a\uFFFDb\uFFFD");
}

// A reference kept by the bridge would stop Java from freeing the object. The many calls would
// also pile up one reference after another if each left its own behind.
TEST(Bridge, keepsNoReferenceThatItIsDoneWith) {
    const std::string others[] = {"one", "two"};
    javaApp::echo("watch me", others);
    for (int i = 0; i < 100'000; ++i)
        javaApp::echo("text", others);
    EXPECT_TRUE(javaApp::isReleased());

    // A registered service is rightly held as long as it is in use, so it is not released yet.
    enter("nativeSetAnalytics", {"bare"});
    EXPECT_FALSE(javaApp::isReleased());
    javaApp::start(); // registers another one
    EXPECT_TRUE(javaApp::isReleased());
}

// Runs the same three calls against an object whose methods throw, one that lacks them and none at
// all. In each case the game goes on with an empty text or 0 and finds one line in the errors for
// each call.
TEST(Bridge, aFailingMethodIsOneLogLineAndNoAnswer) {
    for (const auto& [object, why] : {std::pair{"throwing", "threw an exception"},
                                      {"bare", "is missing"},
                                      {"null", "is called without its object"}}) {
        // Puts the usual services back before the engine starts, so that only the calls below meet
        // the broken object.
        javaApp::start();
        Engine engine;
        enter("nativeSetOesRoot", {object});
        // Drops what was logged before, as the comparison below covers the whole list.
        engine.errors.clear();
        EXPECT_EQ(engine.root.getUUID(), "");
        EXPECT_EQ(engine.root.getNetworkStatus(), 0);
        engine.root.openUrl("https://a");
        // Builds the expected line from object, method and reason, such as "vqOesRoot.getUUID is
        // missing".
        const auto line = [why = why](std::string method) { return "vqOesRoot." + method + " " + why; };
        EXPECT_EQ(engine.errors, (Calls{line("getUUID"), line("getNetworkStatus"), line("openUrl")}));
    }
}

// A thread started in C++ is unknown to the JVM and has to be attached before it may use JNI, so
// the bridge must see to that itself.
TEST(Bridge, aThreadOfTheGamesOwnMayAskToo) {
    Engine engine;
    std::string id;
    // join() waits for the thread, so id is complete before it is read.
    std::jthread([&] { id = engine.root.getUUID(); }).join();
    EXPECT_EQ(id, "uuid");
}
}
