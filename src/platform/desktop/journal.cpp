#include "platform/desktop/journal.h"
#include "engine/string_helper.h"

namespace platform {
namespace {
constexpr size_t mostLines = 2000;

std::string written(const canvas::Value& value) {
    return std::visit(
        []<class T>(const T& plain) {
            if constexpr (std::is_same_v<T, std::string_view>)
                return std::string(plain);
            else
                return vqStringHelper::toString(plain);
        },
        value.get());
}
}

void Journal::note(std::string_view call, std::initializer_list<canvas::Value> values) {
    if (m_lines.size() == mostLines)
        m_lines.erase(m_lines.begin(), m_lines.begin() + mostLines / 2);
    std::string line = std::string(call) + "(";
    for (const canvas::Value& value : values)
        line += (&value == values.begin() ? "" : ", ") + written(value);
    m_lines.push_back(line + ")");
}

size_t Journal::count(std::string_view text) const {
    return size_t(
        std::ranges::count_if(m_lines, [&](const std::string& line) { return line.find(text) != line.npos; }));
}
}
