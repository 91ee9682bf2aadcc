#pragma once
#include "framework/kit/widgets.h"

// A bar that shows the player's stars, around its origin.
class vqLayerCompanyInfo : public canvas::Node {
public:
    bool init();
    void update(float) override { updateInfo(); }
    void updateInfo();

private:
    framework::Widgets m_widgets;
};
