// The three windows about season tickets. OK and the close button do the same in each.
#pragma once
#include "framework/kit/window_common.h"
#include "net/network.h"

class vqWindowDescSeasonTicket : public vqWindowCommon { // what a ticket gives
public:
    void initWindow();
};

// These two greet the player in the town, which shows its next popup when they go. Touches beside their buttons reach
// what lies below.
class vqWindowSeasonTicketEndPopup : public vqWindowCommon {
public:
    ~vqWindowSeasonTicketEndPopup() override;
    void initWindow();
};

class vqWindowSeasonTicketPromotion : public vqWindowCommon, public vqNetworkListener { // the first one is a gift
public:
    ~vqWindowSeasonTicketPromotion() override;
    void initWindow();
    void getTicket(); // the window stays until the server has given it
    void clickBackbutton() override { clicked(framework::closeNumber); } // whoever closes a gift takes it
    void connectResult(int sequence, bool ok, const std::string&, const std::string&, const canvas::Json&) override;

private:
    void clicked(int) override;
    int m_request = -1;
    bool m_isGiven = false; // a note says so, and the town's next popup waits for that to close
};
