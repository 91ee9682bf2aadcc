#pragma once
#include "framework/kit/widgets.h"

namespace puzzle {
// The button in the upper right corner, and what unfolds from it: sound, music, and the way out.
class OptionPanel : public canvas::Node {
public:
    enum Button { Option = 101, Sound, Music, Exit };
    bool init(std::function<void(Button)> clicked); // hears of Option and Exit
    void toggle();                                  // not while it unfolds
    void fold();
    void update(float dt) override;

private:
    void switchSound();
    void switchMusic();
    void showSwitches();

    framework::Widgets m_widgets;
    enum State { Closed, Unfolding, Open } m_state = Closed;
    float m_width = 0; // share of the whole
};
}
