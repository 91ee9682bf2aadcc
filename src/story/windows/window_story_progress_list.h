#pragma once
#include "framework/kit/reward_video.h"
#include "story/windows/layer_story_progress.h"
#include "story/windows/looks.h"

class vqWindowStory;

// The first tab: the stories that can be bought, or the reward of a chapter that has none left.
class vqWindowStoryProgressList : public story::Pane, public vqInventoryListener {
public:
    enum Button { ToReplays = 1, Claim };

    void initAllUi(vqWindowStory* owner, bool announce);
    bool isClearedThisChapter() const;         // all its stories are seen, and its reward waits
    void updateStoryInfo() { m_stale = true; } // it is laid out anew in the next step
    void getChapterClearReward();
    void giveAdReward();

    void update(float dt) override;
    void endPopupScaleAction() override;
    void selectInventory(vqCommonScrollViewCardList*, int index, bool, canvas::Vec2) override;
    void clickInventory(vqCommonScrollViewCardList*, int index, bool, canvas::Vec2) override;
    void touchEndInventory(vqCommonScrollViewCardList*, int index) override;

private:
    void initStoryProgressWindow();
    void initStoryProgressList();
    void initChapterClearUi();
    void initReplayButton();
    void updateStoryButtonPos() const;
    void menuCallback(int button);

    void openStory(const vqGameDataStory& row);
    void offerStars();
    void playForStars();
    void watchVideo();

    vqWindowStory* m_owner = nullptr;
    framework::Widgets m_widgets;
    canvas::Weak<vqLayerStoryProgressList> m_list;
    framework::RewardVideo m_video;
    bool m_announce = false, m_stale = false;
};

// What lessons point at, on the screen.
inline canvas::Vec2 g_firstStoryPos, g_storyButtonPos;
inline canvas::Weak<vqLayerStoryProgress> g_layerStoryProgresSelected; // the first card
