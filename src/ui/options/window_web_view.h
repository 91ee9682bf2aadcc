#pragma once
#include "framework/kit/window_common.h"

// Shows one page: of the pack, or from the web. Touches beside the page reach what lies below.
class vqWindowWebView : public vqWindowCommon {
public:
    ~vqWindowWebView() override; // the town's next waiting popup may come
    void initWindow(std::string_view title, const std::string& url);
};

void openCommunity(canvas::Node* parent); // the platform's own in Korean, else its page in a window

// The page about a maintenance, by the address that a server sent. Only one in the web is believed.
std::string maintenancePage(const std::string& sent);
