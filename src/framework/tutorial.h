#pragma once
#include "engine/singleton.h"

// Tells whether a tutorial leads the player, and so which buttons may answer.
class vqTutorial : public vqSingleton<vqTutorial> {
public:
    static bool isRunning() { // false where there is no game, as in tools
        const vqTutorial* tutorial = ifAny();
        return tutorial && tutorial->isTutorialMode();
    }
    bool isTutorialMode() const { return m_running; }
    void setTutorialMode(bool on) { m_running = on; }
    bool isExistCurrentOpenButton() const { return false; }

private:
    bool m_running = false;
};
