#pragma once
#include "engine/singleton.h"

// What happened in this run, for the log on the screen. Kept in memory alone.
class vqGameLog : public vqSingleton<vqGameLog> {
public:
    void addLog(std::string_view line) {
        m_lines.emplace_back(line);
        m_new = true;
    }
    // The last lines, oldest first; -1: all. At least one, if there is any.
    std::vector<std::string> getLogList(int count) const {
        const size_t wanted = count == -1 ? m_lines.size() : std::min(m_lines.size(), size_t(std::max(1, count)));
        return {m_lines.end() - ptrdiff_t(wanted), m_lines.end()};
    }
    bool isExistNewlyLog() const { return m_new; }
    void setShowLog() { m_new = false; }

private:
    std::vector<std::string> m_lines;
    bool m_new = false;
};
