#pragma once
#include "framework/kit/reward_video.h"

class vqGameUiPuzzleStartPopup;

namespace prestage {

// What the popup gives for a video: a start with more moves, another stage of the challenge.
class Offers {
public:
    explicit Offers(vqGameUiPuzzleStartPopup& popup)
        : m_popup(popup) {}

    void startWithVideo();
    void askToChangeStage();
    bool isBusy() const { return m_video.isRunning(); } // until it has ended, no other offer begins

private:
    void showVideo(const framework::VideoOffer& offer, framework::RewardVideo::Ended ended);
    void start(bool withBonus);

    vqGameUiPuzzleStartPopup& m_popup;
    framework::RewardVideo m_video;
};
}
