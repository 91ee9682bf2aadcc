/*
 * Appends each scene name to a history and reads the last two from its end.
 */
#pragma once
#include "engine/singleton.h"

// Remembers which scenes were made, by name.
class vqStateManager : public vqSingleton<vqStateManager> {
public:
    void setCurrentState(std::string name) { m_history.push_back(std::move(name)); }
    std::string getCurrentState() const { return back(1); }
    std::string getPrevState() const { return back(2); }

private:
    // After "a" and "b", back(1) is "b", back(2) is "a" and back(3) is empty.
    std::string back(size_t n) const { return m_history.size() < n ? "" : m_history[m_history.size() - n]; }
    std::vector<std::string> m_history;
};
