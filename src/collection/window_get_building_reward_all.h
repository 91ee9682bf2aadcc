// Shows nothing itself: asks the server for the rewards of all buildings, and opens the window with what came.
#pragma once
#include "canvas/node.h"
#include "net/errand.h"

class vqWindowGetBuildingRewardAll : public canvas::Layer {
public:
    void initWindow() { requestReceiveAll(); }

private:
    void requestReceiveAll();
    void showRewards();

    net::Errand m_request;
};
