#include "framework/tutorial.h"
#include "engine/not_yet.h"

bool vqTutorial::completeCurrentTutorial(const std::string&, const std::vector<std::string>&) {
    if (m_running)
        notYet("the steps of tutorials");
    return false;
}

bool vqTutorial::isOpenedButton(const std::string& name, bool exclusive) const {
    if (!m_running)
        return true;
    return exclusive ? isOnlyOpenedButton(name) : m_openButtons.empty() || std::ranges::count(m_openButtons, name) > 0;
}
