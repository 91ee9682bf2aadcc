#pragma once
#include "framework/kit/widgets.h"

// A presenter who tells of the offer beside her.
class vqWindowShopUserPromotion : public canvas::Node {
public:
    void initLayer();
    void updateDesc(const std::string& title, const std::string& desc); // texts, not keys

private:
    framework::Widgets m_widgets;
};
