#pragma once
#include "events/quests/quest_card.h"

class vqLayerAchievement;

class vqLayerAchievementList : public events::QuestCardRow<vqLayerAchievement> {
public:
    // What can be claimed, what was (if the player wants to see it), then the others from the nearest on.
    void initlayer(int category); // -1: all
};

// The tab of the achievements.
class vqLayerAchievementWindow : public canvas::Node {
public:
    enum Button { AllCategories = 3, ShowCompleted = 100 }; // the categories' tabs have their numbers
    void initLayer();
    void selectSubMenu(int tab);
    void updateLayer() { selectSubMenu(m_tab); }
    void updateAchievementList();
    void updateConfigMenu();

private:
    void menuCallback(int button);
    framework::Widgets m_tabs, m_switch;
    events::QuestTray* m_tray = nullptr;
    int m_tab = -1;
};
