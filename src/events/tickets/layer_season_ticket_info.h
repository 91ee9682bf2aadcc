#pragma once
#include "framework/kit/widgets.h"

// A season ticket on the main screen, with its time. A touch tells what it gives, on the main screen's parent.
class vqLayerSeasonTicketInfo : public canvas::Node {
public:
    bool init(int64_t ticketId);

private:
    void initUi();
    void updateInfo();
    bool onTouchBegan(const canvas::Touch&);

    int64_t m_ticketId = -1;
    framework::Widgets m_widgets;
};
