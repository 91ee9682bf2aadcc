// The test's own way to Java: the methods of standins/App.java.
#pragma once
#include "platform/jni/java.h"

namespace javaApp {
using platform::java::Method;
using platform::java::Text;
using platform::java::Texts;

// Refers to no Java object until runTests hands one over. It is declared before the methods, which
// are built with it.
inline platform::java::Object app{"App"};
inline Method<void()> start{app, "start"}; // registers fresh services
inline Method<void()> settle{app, "settle"};
inline Method<std::string()> takeCalls{app, "takeCalls"};
inline Method<std::string()> coverage{app, "coverage"};
// Has a name of its own because the function below takes the name enter. The first argument is the
// name of a native entry point, the others are its arguments as texts.
inline Method<void(Text entry, Texts arguments)> enterWith{app, "enter"};
inline Method<int()> enterAll{app, "enterAll"};
inline Method<bool()> isReleased{app, "isReleased"};
inline Method<std::string(Text, Texts)> echo{app, "echo"};
inline Method<std::string(Text)> unitsOf{app, "unitsOf"};
inline Method<std::string()> brokenText{app, "brokenText"};

// Lets callers leave out the arguments, which a Method cannot do.
inline void enter(Text entry, const std::vector<std::string>& arguments = {}) { enterWith(entry, arguments); }
}
