#pragma once
#include "canvas/format.h"
#include "engine/singleton.h"

namespace platform {

// The last things that the desktop was asked to pass on, for tests: `analyticsLogEventEx(AD, UserID, 7, Step, 3)`. They
// bear the names of the phone's methods, and stay in memory.
class Journal : public vqSingleton<Journal> {
public:
    void note(std::string_view call, std::initializer_list<canvas::Value> values = {});
    const std::vector<std::string>& lines() const { return m_lines; }
    size_t count(std::string_view text) const; // the lines that hold it
    void clear() { m_lines.clear(); }

private:
    std::vector<std::string> m_lines;
};
}
