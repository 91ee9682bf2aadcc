#pragma once
#include "framework/kit/reward_video.h"
#include "puzzle/start/buy_popup.h"

class vqGameUiPuzzleStartPopup;

namespace prestage {

// What the popup sells for coins and videos: items, a start with more moves, another stage of the challenge.
class Offers {
public:
    explicit Offers(vqGameUiPuzzleStartPopup& popup)
        : m_popup(popup) {}

    void drawBuyPopup(const Item& item);
    void CloseBuyPopup();
    BuyPopup* buyPopup() const { return m_buyPopup.get(); } // null while none is open

    void buy(const Deal& deal); // who lacks the coins gets the shop
    void startWithVideo();
    void askToChangeStage();
    bool isBusy() const { return m_video.isRunning() || m_isTelling; } // until it has ended, no other offer begins

private:
    void showVideo(const framework::VideoOffer& offer, framework::RewardVideo::Ended ended);
    void deliver(const Deal& deal);
    void start(bool withBonus);

    vqGameUiPuzzleStartPopup& m_popup;
    canvas::Weak<BuyPopup> m_buyPopup;
    framework::RewardVideo m_video;
    bool m_isTelling = false;
};
}
