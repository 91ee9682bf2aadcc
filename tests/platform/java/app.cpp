// Starts the tests inside a JVM, and is their outside there.
#include "platform/java/app.h"
#include "engine/lib.h"
#include "engine/settings.h"
#include "platform/outside.h"
#include <gtest/gtest.h>
#include <jni.h>

using platform::java::textOf;

// Java finishes its work first; the steps come after it because results from there are heard only
// when the game steps.
void outside::settle(canvas::Pilot& pilot) {
    javaApp::settle();
    pilot.steps(2);
}

// Java hands over its calls as one text with a call on each line.
outside::Calls outside::takeCalls() { return vqLib::Tokenize(javaApp::takeCalls(), "\n"); }
void outside::leaveCommunity(canvas::Pilot&) { javaApp::enter("nativeOnSdkStopped"); }
void outside::signOut(canvas::Pilot&) { javaApp::enter("nativeOnGoogleLoggedOut"); }

namespace {
// Starts each test with newly registered services, so that none inherits objects another one has
// replaced.
struct FreshServices : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { javaApp::start(); }
};
}

extern "C" JNIEXPORT jstring JNICALL Java_standins_App_setting(JNIEnv* env, jclass, jstring name) {
    return env->NewStringUTF(engine::settings::text(textOf(name)).c_str());
}

extern "C" JNIEXPORT jint JNICALL Java_standins_App_runTests(JNIEnv*, jclass, jobject app, jstring filter) {
    // Has to come before the tests, as all javaApp methods are called on this object.
    javaApp::app.take(app);
    testing::InitGoogleTest();
    GTEST_FLAG_SET(filter, textOf(filter));
    // GoogleTest takes ownership of the listener and deletes it.
    testing::UnitTest::GetInstance()->listeners().Append(new FreshServices);
    return RUN_ALL_TESTS();
}
