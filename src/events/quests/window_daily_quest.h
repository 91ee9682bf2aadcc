#pragma once
#include "framework/kit/reward_video.h"
#include "framework/kit/window_common.h"

class vqLayerAchievementWindow;
class vqLayerDailyQuestWindow;

// The day's quests and the achievements, on two tabs.
class vqWindowDailyQuest : public vqWindowCommon {
public:
    enum Tab { Quests, Achievements };
    ~vqWindowDailyQuest() override;
    void initWindow();
    void selectSubMenu(int tab);
    void update(float dt) override;
    void updateQuestList();

    // Another quest for a video. The window sees it through, since every list from the server makes the cards anew.
    void askToChange(int slot);

private:
    void clicked(int tab) override;
    void initSubMenu();
    void initQuestUi();
    void initAchievementUi();
    void updateRemainTime();
    void updateNewMark();
    void showVideo(int slot);
    static void doChangeReward(int slot);

    int m_tab = -1, m_drawnChanges = 0;
    framework::Widgets m_tabs, m_title;
    canvas::Weak<canvas::Node> m_content;
    canvas::Weak<vqLayerDailyQuestWindow> m_quests;
    canvas::Weak<vqLayerAchievementWindow> m_achievements;
    framework::RewardVideo m_video;
};

inline vqWindowDailyQuest* g_windowDailyQuest = nullptr;
