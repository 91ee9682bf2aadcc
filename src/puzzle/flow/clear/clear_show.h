#pragma once
#include "canvas/node.h"
#include "puzzle/board/clear_bonus.h"
#include "puzzle/flow/clear/rewards.h"

class vqLayerPuzzle;
namespace framework {
class RewardVideo;
}

namespace puzzle {
class ResultScreen;

// From the banner over a cleared stage to the moment when the player leaves it: the order of things, and their times.
class ClearShow : public canvas::Node {
public:
    ClearShow();
    ~ClearShow() override;
    bool init(vqLayerPuzzle& layer, std::function<void(int coins)> goNext); // which is called once
    void step(float dt);                                                    // after the board's

private:
    enum Phase { Banner, Turning, Firing, ColleaguesCome, Waiting, Doubling, Over };
    void start(Phase phase, float at = 0);
    void playBanner(float dt);
    void turnBlocks(float dt);
    void fireSpecials();
    void bringInColleagues(float dt);
    void wait(float dt);
    void pay();
    void clicked(int button);
    void clickNext();
    void offerDoubling();
    void endDoubling(bool isEarned);
    void goNext();

    vqLayerPuzzle* m_layer = nullptr;
    ResultScreen* m_screen = nullptr;
    std::function<void(int coins)> m_goNext;
    Phase m_phase = Banner;
    float m_time = 0; // in the phase
    ClearBonus m_bonus;
    Winnings m_winnings;
    std::unique_ptr<framework::RewardVideo> m_video;
};
}
