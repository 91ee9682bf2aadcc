#pragma once
#include "canvas/format.h"
#include "engine/singleton.h"
#include <atomic>
#include <mutex>

// Writes what is at most as detailed as its level. A running game shows level 0 alone.
class vqLogger : public vqSingleton<vqLogger> {
public:
    enum Level { Error, Warn, Info, Debug, Trace, All = 6 };
    using Output = std::function<void(int priority, const char* tag, std::string_view text)>;

    void setLogLevel(int level) { m_level = level; }
    void log(int level, std::string_view text) { // a "%" in it means nothing
        if (level <= m_level)
            write(level, text);
    }
    // The pattern is filled only when the line is written.
    template<class... A>
    requires(sizeof...(A) > 0) void log(int level, std::string_view pattern, const A&... values) {
        if (level <= m_level)
            write(level, canvas::formatText(pattern, {canvas::Value(values)...}));
    }
    void clear() {}
    void setOutput(Output output); // spare; none: standard error output

private:
    void write(int level, std::string_view text);
    std::atomic<int> m_level = Info; // the map worker writes too
    std::mutex m_lock;
    Output m_output;
};
