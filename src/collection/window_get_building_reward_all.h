// Shows nothing itself: asks the server for the rewards of all buildings, and opens the window with what came.
#pragma once
#include "canvas/node.h"
#include "net/network.h"

class vqWindowGetBuildingRewardAll : public canvas::Layer, public vqNetworkListener {
public:
    void initWindow() { requestReceiveAll(); }
    void connectResult(int sequence, bool ok, const std::string&, const std::string&, const canvas::Json&) override;

private:
    void requestReceiveAll();
    void showRewards();

    int m_request = -1;
};
