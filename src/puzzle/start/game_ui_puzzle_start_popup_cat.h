#pragma once
#include "framework/kit/back_button.h"
#include "framework/kit/reward_video.h"
#include "framework/scenes/game_ui_stage.h"

// After some failures the cat offers her help for a video. However that ends, her chance begins again at 0; the stage
// waits for another press of its start button.
class vqGameUiPuzzleStartPopupCat : public vqGameUiStage, public vqBackbuttonAction {
public:
    enum Button { Close = 100, Video = 102 };
    void initGameUiStage() override;
    void update(float dt) override;
    void leave() override;
    void menuCallback(int button);
    void clickBackbutton() override;
    int getBackButtonPriority() const { return z(); }

private:
    void askForVideo();
    void end(bool withBonus); // it goes with the next step

    framework::RewardVideo m_video;
    bool m_videoRequested = false, m_removeOnNextUpdate = false;
};
