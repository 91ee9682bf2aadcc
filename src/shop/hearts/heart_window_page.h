#pragma once
#include "framework/kit/widgets.h"

class vqWindowHeartDefault;

namespace shop {

// What lies on the board of the hearts window.
class HeartWindowPage : public canvas::Node {
public:
    void initPage(vqWindowHeartDefault& window, bool fromTheMiddle); // places count from there, or from the corner

protected:
    virtual void lay() = 0;
    virtual void clicked(int number) = 0;
    vqWindowHeartDefault& window() const { return *m_window; }
    framework::Widgets widgets;

private:
    vqWindowHeartDefault* m_window = nullptr;
};
}
