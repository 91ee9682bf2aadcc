#pragma once
#include "events/timed/window_game_event_common.h"

// A treasure hunt's window. It shows nothing, and no type of event leads to it.
class vqWindowGameEvent_Bomul : public vqWindowGameEventCommon {
public:
    static vqWindowGameEvent_Bomul* make(canvas::Node* parent, int z, int event) {
        auto* window = makeAs<vqWindowGameEvent_Bomul>(parent, z, event);
        window->lay({});
        return window;
    }
    void clickStartButton() override {}
    void clickEventButton(int) override {}
};
