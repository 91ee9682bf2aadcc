#pragma once
#include "platform/video.h"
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
    bool isVideoRunning() const { return m_video.isRunning(); }

private:
    bool showVideo(platform::Video::Closed closed);
    void tell(std::string_view key, canvas::Task then = {});
    void deliver(const Deal& deal);
    void startAfterVideo(bool watched);
    void giveAdReward();

    vqGameUiPuzzleStartPopup& m_popup;
    canvas::Weak<BuyPopup> m_buyPopup;
    platform::Video m_video;
    bool m_isTelling = false; // until the message is answered, no other offer begins
};
}
