// Calls into Java. A method is an object that is called like a function; its C++ type makes its JNI signature.
// Whatever goes wrong (no object yet, no such method, an exception) is one log line, and the answer is "", 0 or false.
#pragma once
#include "prelude.h"
#include <mutex>

class _jobject;
struct _jmethodID;

namespace platform::java {

using Text = std::string_view;              // String
using Texts = std::span<const std::string>; // String[]
struct Bytes : std::string {};              // byte[]

using Argument = std::variant<bool, int, int64_t, float, double, Text, Texts>;
using Result = std::variant<std::monostate, bool, int, int64_t, float, std::string, Bytes>;

class AnyMethod;

// The place of one of the app's service objects. Any thread may fill it, also again.
class Object {
public:
    explicit Object(const char* name)
        : m_name(name) {}
    void take(_jobject*); // and look its methods up; the one before is let go
    std::span<AnyMethod* const> methods() const { return m_methods; }

private:
    friend AnyMethod;
    const char* m_name;
    std::vector<AnyMethod*> m_methods;
    std::mutex m_lock;
    _jobject* m_object = nullptr;
};

class AnyMethod {
public:
    AnyMethod(const AnyMethod&) = delete;
    const std::string& signature() const { return m_signature; }
    Result call(std::span<const Argument>) const; // they must suit the signature

protected:
    AnyMethod(Object&, const char* name, std::string signature, Result nothing);

private:
    friend Object;
    Result fail(const char* why) const;
    Object& m_owner;
    const char* m_name;
    std::string m_signature;
    Result m_nothing; // the answer of a failure; its kind is that of every answer
    _jmethodID* m_id = nullptr;
};

template<class T> inline constexpr const char* code = T::hasNoJavaType;
template<> inline constexpr const char* code<void> = "V";
template<> inline constexpr const char* code<bool> = "Z";
template<> inline constexpr const char* code<int> = "I";
template<> inline constexpr const char* code<int64_t> = "J";
template<> inline constexpr const char* code<float> = "F";
template<> inline constexpr const char* code<double> = "D";
template<> inline constexpr const char* code<Text> = "Ljava/lang/String;";
template<> inline constexpr const char* code<std::string> = code<Text>;
template<> inline constexpr const char* code<Texts> = "[Ljava/lang/String;";
template<> inline constexpr const char* code<Bytes> = "[B";

template<class> class Method;
template<class R, class... P> class Method<R(P...)> : public AnyMethod {
    using Answer = std::conditional_t<std::is_void_v<R>, std::monostate, R>;

public:
    Method(Object& owner, const char* name)
        : AnyMethod(owner, name, (std::string("(") + ... + code<P>)+")" + code<R>, Answer()) {}
    R operator()(P... values) const {
        return static_cast<R>(std::get<Answer>(call(std::array<Argument, sizeof...(P)>{values...})));
    }
};

// Texts cross as UTF-16. Null is ""; what is broken becomes the replacement sign.
std::string textOf(_jobject* string);
}
