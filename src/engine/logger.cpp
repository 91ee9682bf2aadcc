#include "engine/logger.h"
#include "engine/settings.h"

namespace {
struct Kind {
    const char* tag;
    int priority; // as Android counts them
};
constexpr Kind kinds[] = {{"ERROR", 6}, {"WARN", 5}, {"INFO", 4}, {"DEBUG", 4}, {"TRACE", 4}, {"", 4}, {"ALL", 4}};
constexpr int worthTelling = 5; // warnings and errors
constexpr size_t longestLine = 24576;
}

void vqLogger::setOutput(Output output) {
    std::lock_guard guard(m_lock);
    m_output = std::move(output);
}

void vqLogger::write(int level, std::string_view text) {
    const Kind& kind = kinds[std::clamp(level, 0, int(std::size(kinds)) - 1)];
    text = canvas::cutText(text, longestLine);
    std::lock_guard guard(m_lock);
    if (m_output)
        m_output(kind.priority, kind.tag, text);
    else if (kind.priority >= worthTelling || engine::settings::number("developer")) // a terminal is no log
        std::fprintf(stderr, "%s: %.*s\n", kind.tag, int(text.size()), text.data());
}
