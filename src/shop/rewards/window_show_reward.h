#pragma once
#include "framework/kit/back_button.h"
#include "framework/kit/widgets.h"

class vqLayerRewardCard;

// Rewards over the whole screen: all in a row, or the first one as a card that turns over. It says when the player has
// seen enough, and its opener takes it away; show() does both.
class vqWindowShowReward : public canvas::Layer, public vqBackbuttonAction {
public:
    // A row without texts that leaves by itself; `then` follows.
    static vqWindowShowReward* show(canvas::Node& parent, int z, const std::vector<int>& rewardIds, bool giveNow,
                                    canvas::Task then = {});

    // With `giveNow` they are granted and the game is saved: take their price or set their mark before.
    void initReward(const std::vector<int>& rewardIds, const std::string& title, const std::string& text, bool cardMode,
                    bool giveNow);
    void giveReward();
    void setTitleSprite(const std::string& imageName);
    void setRemainDuration(float seconds) { m_remain = seconds; } // spare; below 0: it waits for the player
    bool isNeedToClose() const { return m_needToClose; }

    void clickBackbutton() override;
    int getBackButtonPriority() const { return z(); }
    void update(float dt) override;

private:
    void showRow();
    void showCard();
    void showLightAndTexts();

    std::vector<int> m_rewardIds;
    std::string m_title, m_text;
    framework::Widgets m_widgets; // counted from the middle of the screen
    vqLayerRewardCard* m_card = nullptr;
    float m_remain = -1, m_elapsed = 0;
    bool m_needToClose = false;
};
