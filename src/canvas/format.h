// The only way to fill a pattern that comes from data.
#pragma once
#include "canvas/geometry.h"

namespace canvas {

class Value {
public:
    template<class T>
    requires std::is_integral_v<T> Value(T whole)
        : m_value(int64_t(whole)) {}
    Value(double real)
        : m_value(real) {}
    Value(std::string_view text)
        : m_value(text) {}
    Value(const std::string& text)
        : m_value(std::string_view(text)) {}
    Value(const char* text)
        : m_value(std::string_view(text ? text : "")) {}
    const std::variant<int64_t, double, std::string_view>& get() const { return m_value; }

private:
    std::variant<int64_t, double, std::string_view> m_value;
};

// Knows %s %d %i %u %lld %ld %f %.2f %02d %5d %c %x and %%. A value that doesn't suit its sign is written as it is; a
// missing one leaves nothing; signs that it doesn't know stay as they are.
std::string formatText(std::string_view pattern, std::initializer_list<Value> values);
std::string formatText(std::string_view pattern, std::span<const Value> values);
std::string_view cutText(std::string_view text, size_t bytes); // at a whole character; the text has to be kept
template<std::same_as<std::string> T> std::string_view cutText(T&&, size_t) = delete;
}
