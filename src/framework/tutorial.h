#pragma once
#include "canvas/node.h"
#include "engine/singleton.h"

// Tells whether a tutorial leads the player, and so which buttons may answer.
class vqTutorial : public vqSingleton<vqTutorial> {
public:
    // What the stories ask, in tutorial_stories.cpp
    bool isForceTutorialStory() const; // the first chapter leads the player by the hand
    bool isForceTutorialStoryNeedShowFinger() const { return false; }
    bool isTutorialStory(int story, bool onlyUncompleted) const; // a lesson belongs to it; -1: to any open one
    canvas::Ptr<canvas::Node> makeArrowSprite() const;           // it points down

    static bool isRunning() { // false where there is no game, as in tools
        const vqTutorial* tutorial = ifAny();
        return tutorial && tutorial->isTutorialMode();
    }
    bool isTutorialMode() const { return m_running; }
    void setTutorialMode(bool on) { m_running = on; }
    int getCurrentTutorialIndex() const { return -1; }
    bool completeCurrentTutorial(const std::string& event, const std::vector<std::string>& params); // true: one follows

    // The buttons that the running step lets answer; with none named, all may.
    bool isOpenedButton(const std::string& name, bool exclusive) const;
    bool isOnlyOpenedButton(const std::string& name) const { return m_running && m_openButtons == std::vector{name}; }
    bool isExistCurrentOpenButton() const { return !m_openButtons.empty(); }
    void addCurrentOpenButton(std::string name) { m_openButtons.push_back(std::move(name)); }
    void clearCurrentButtonList() { m_openButtons.clear(); }

private:
    std::vector<std::string> m_openButtons;
    bool m_running = false;
};
