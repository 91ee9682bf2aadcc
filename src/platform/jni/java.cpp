/*
 * Carries calls and values between C++ and Java. JNI_OnLoad keeps the virtual machine, from which
 * environment() gets each thread's JNI environment. Java fills an Object through take, which also
 * looks up the ids of the methods registered there. AnyMethod::call then packs its arguments,
 * makes the JNI call that fits the answer's kind and turns the answer into a C++ value before its
 * Frame drops the references. The Object's lock covers the reference and the ids, not the Java
 * call.
 */
#include "platform/jni/java.h"
#include "canvas/log.h"
#include "canvas/utf8.h"
#include "platform/back_end.h"
#include "platform/jni/phone.h"
#include <jni.h>

namespace platform::java {
namespace {

JavaVM* machine = nullptr;

struct Place { // the desktop's Java writes to an untyped place, Android's to a typed one
    JNIEnv** env;
    operator void**() const { return reinterpret_cast<void**>(env); }
    operator JNIEnv**() const { return env; }
};

struct Guest { // a thread of our own, which must say goodbye to Java
    JNIEnv* env = nullptr;
    Guest() { machine->AttachCurrentThreadAsDaemon(Place{&env}, nullptr); }
    ~Guest() { machine->DetachCurrentThread(); }
};

JNIEnv* environment() { // of this thread; null without Java
    JNIEnv* env = nullptr;
    // GetEnv answers JNI_EDETACHED for a thread that Java doesn't know. Java's own threads, and
    // ours once they are attached, leave here with their environment.
    if (!machine || machine->GetEnv(reinterpret_cast<void**>(&env), JNI_VERSION_1_6) != JNI_EDETACHED)
        return env;
    // Made once for each such thread and destroyed at its end; Android aborts when a thread ends
    // while it is still attached.
    thread_local const Guest guest;
    return guest.env;
}

bool threw(JNIEnv& env) {
    const bool pending = env.ExceptionCheck();
    if (pending)
        env.ExceptionClear();
    return pending;
}

// Every local reference that is made during its life ends with it.
class Frame {
public:
    // An attached thread of ours has no Java caller to return to, so without a frame its local
    // references would pile up until it ends.
    explicit Frame(JNIEnv& env)
        : m_env(env)
        , m_isOpen(env.PushLocalFrame(room) == JNI_OK) {
        threw(env); // without memory; the references then last until the entry returns
    }
    ~Frame() {
        if (m_isOpen)
            m_env.PopLocalFrame(nullptr);
    }

private:
    static constexpr int room = 16;
    JNIEnv& m_env;
    bool m_isOpen;
};

// --- texts ---

constexpr char32_t firstHigh = 0xD800, firstLow = 0xDC00, afterLow = 0xE000, firstPaired = 0x10000;
constexpr char32_t replacement = 0xFFFD;
constexpr int halfBits = 10;

jstring toJava(JNIEnv& env, Text text) {
    std::u16string units;
    for (const char32_t sign : canvas::fromUtf8(text))
        if (sign < firstPaired)
            units += char16_t(sign);
        else {
            // U+1F600 less 0x10000 is 0xF600: the upper ten bits, 0x3D, give 0xD83D, the lower
            // ten, 0x200, give 0xDE00.
            units += char16_t(firstHigh + ((sign - firstPaired) >> halfBits));
            units += char16_t(firstLow + (sign - firstPaired) % (1 << halfBits));
        }
    return env.NewString(reinterpret_cast<const jchar*>(units.data()), jsize(units.size()));
}

jobjectArray toJava(JNIEnv& env, Texts texts) {
    const jclass kind = env.FindClass("java/lang/String");
    const jobjectArray array = kind ? env.NewObjectArray(jsize(texts.size()), kind, nullptr) : nullptr;
    // Without the class or the array an exception is pending, so the loop doesn't start; a string
    // that can't be made stops it. AnyMethod::call clears the exception.
    for (size_t i = 0; i < texts.size() && !env.ExceptionCheck(); ++i)
        if (const jstring one = toJava(env, texts[i])) {
            env.SetObjectArrayElement(array, jsize(i), one);
            // Let go one by one, so that a long array doesn't outgrow the frame's 16 places.
            env.DeleteLocalRef(one);
        }
    return array;
}

Bytes bytesOf(JNIEnv& env, jbyteArray array) {
    Bytes bytes;
    if (array) {
        bytes.resize(size_t(env.GetArrayLength(array)));
        env.GetByteArrayRegion(array, 0, jsize(bytes.size()), reinterpret_cast<jbyte*>(bytes.data()));
    }
    return bytes;
}

// --- one call ---

struct Packer {
    JNIEnv& env;
    jvalue operator()(bool value) const { return {.z = value}; }
    jvalue operator()(int value) const { return {.i = value}; }
    jvalue operator()(int64_t value) const { return {.j = value}; }
    jvalue operator()(float value) const { return {.f = value}; }
    jvalue operator()(double value) const { return {.d = value}; }
    jvalue operator()(Text text) const { return {.l = toJava(env, text)}; }
    jvalue operator()(Texts texts) const { return {.l = toJava(env, texts)}; }
};

// std::visit hands it the method's m_nothing, of which only the type counts: it picks the JNI call
// that fits the signature's answer.
struct Caller { // by the kind of the answer
    JNIEnv& env;
    jobject object;
    jmethodID id;
    const jvalue* values;

    Result operator()(std::monostate none) const { return env.CallVoidMethodA(object, id, values), none; }
    Result operator()(bool) const { return env.CallBooleanMethodA(object, id, values) != JNI_FALSE; }
    Result operator()(int) const { return int(env.CallIntMethodA(object, id, values)); }
    Result operator()(int64_t) const { return int64_t(env.CallLongMethodA(object, id, values)); }
    Result operator()(float) const { return env.CallFloatMethodA(object, id, values); }
    Result operator()(const std::string&) const { return textOf(answeredObject()); }
    Result operator()(const Bytes&) const { return bytesOf(env, jbyteArray(answeredObject())); }

    jobject answeredObject() const {
        const jobject answer = env.CallObjectMethodA(object, id, values);
        // With an exception pending the answer means nothing and most JNI calls are forbidden;
        // null keeps textOf and bytesOf from making any.
        return env.ExceptionCheck() ? nullptr : answer;
    }
};
}

std::string textOf(jobject string) {
    JNIEnv* env = string ? environment() : nullptr;
    if (!env)
        return "";
    std::u16string units(size_t(env->GetStringLength(jstring(string))), 0);
    env->GetStringRegion(jstring(string), 0, jsize(units.size()), reinterpret_cast<jchar*>(units.data()));
    std::string text;
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t sign = units[i];
        const char32_t next = units[i + 1]; // 0 behind the last
        // Only a high unit with a low one behind it makes a pair: 0xD83D, 0xDE00 becomes U+1F600.
        // Either of them alone becomes U+FFFD.
        if (sign >= firstHigh && sign < firstLow && next >= firstLow && next < afterLow) {
            sign = firstPaired + ((sign - firstHigh) << halfBits) + (next - firstLow);
            ++i;
        } else if (sign >= firstHigh && sign < afterLow)
            sign = replacement;
        text += canvas::toUtf8(sign);
    }
    return text;
}

void Object::take(jobject object) {
    JNIEnv& env = *environment();
    const Frame frame(env);
    if (!object)
        canvas::reportError(std::string(m_name) + "Class == NULL");
    const jclass kind = object ? env.GetObjectClass(object) : nullptr;
    std::lock_guard guard(m_lock);
    if (m_object)
        env.DeleteGlobalRef(m_object);
    m_object = object ? env.NewGlobalRef(object) : nullptr;
    for (AnyMethod* method : m_methods) {
        // The ids belong to the new object's class, so they change under the same lock as the
        // object; a null object clears them all.
        method->m_id = kind ? env.GetMethodID(kind, method->m_name, method->m_signature.c_str()) : nullptr;
        threw(env); // a missing one is reported when it is needed
    }
}

AnyMethod::AnyMethod(Object& owner, const char* name, std::string signature, Result nothing)
    : m_owner(owner)
    , m_name(name)
    , m_signature(std::move(signature))
    , m_nothing(std::move(nothing)) {
    // The owner keeps this address, so a method must stay where it was made, and its owner must be
    // constructed first.
    owner.m_methods.push_back(this);
}

Result AnyMethod::call(std::span<const Argument> arguments) const {
    JNIEnv* env = environment();
    if (!env)
        return fail("has no Java to run in");
    const Frame frame(*env);
    std::unique_lock guard(m_owner.m_lock);
    const jobject object = env->NewLocalRef(m_owner.m_object); // it may be replaced during the call
    const jmethodID id = m_id;
    // Released before Java runs: a Java method that registers the object again comes back to take,
    // which needs this lock.
    guard.unlock();
    if (!object || !id)
        return fail(object ? "is missing" : "is called without its object");

    std::vector<jvalue> values;
    for (const Argument& argument : arguments) {
        values.push_back(std::visit(Packer{*env}, argument));
        // Checked after each argument, as the next conversion mustn't start with an exception
        // pending.
        if (threw(*env))
            return fail("has no room for its arguments");
    }
    Result answer = std::visit(Caller{*env, object, id, values.data()}, m_nothing);
    return threw(*env) ? fail("threw an exception") : answer;
}

Result AnyMethod::fail(const char* why) const {
    canvas::reportError(std::string(m_owner.m_name) + "." + m_name + " " + why);
    return m_nothing;
}
}

// Whoever loads the library from Java makes Java the game's device.
extern "C" JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* loader, void*) {
    platform::java::machine = loader;
    platform::deviceMaker = platform::makePhone;
    // The same version that environment() asks for; the library doesn't load if the virtual
    // machine doesn't know it.
    return JNI_VERSION_1_6;
}
