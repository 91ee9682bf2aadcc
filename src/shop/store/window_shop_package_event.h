#pragma once
#include "framework/kit/widgets.h"

struct vqShopEventData;

// Tells of the running shop event. Its button puts the normal shop in the place of the one that this lies on.
class vqWindowShopPackageEvent : public canvas::Node {
public:
    void initLayer(const vqShopEventData& event);

private:
    void addArt(std::string_view resource);
    void switchToNormalShop();
    framework::Widgets m_widgets;
};
