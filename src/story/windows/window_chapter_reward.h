#pragma once
#include "framework/kit/back_button.h"
#include "framework/kit/widgets.h"

class vqWindowStoryProgressList;
struct vqGameDataChapter;

// Pays the current chapter's reward as it opens, and then shows it: a gift bursts on a black screen.
class vqWindowChapterReward : public canvas::ColorLayer, public vqBackbuttonAction {
public:
    void initChapterReward(vqWindowStoryProgressList* owner); // once it has a parent
    void update(float dt) override;
    void clickBackbutton() override; // as OK, once that is there

private:
    enum class Phase { Box, Opening, Rewards };
    void giveReward(const vqGameDataChapter& row);
    void showReward();
    void confirm();
    void exited() override;

    canvas::Weak<vqWindowStoryProgressList> m_owner;
    framework::Widgets m_widgets; // counted from the middle of the screen
    std::vector<int> m_rewardIds;
    std::string m_title;
    Phase m_phase = Phase::Box;
    float m_elapsed = 0;
};
