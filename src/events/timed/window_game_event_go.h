#pragma once
#include "events/timed/window_game_event_common.h"

// A hot time: its five benefits, and how long it lasts.
class vqWindowGameEvent_Go : public vqWindowGameEventCommon {
public:
    static vqWindowGameEvent_Go* make(canvas::Node* parent, int z, int event);
    void initEvent(int event) override;
    void update(float dt) override;
    void clickStartButton() override {}
    void clickEventButton(int) override {}

private:
    void initEventUi();
    void initGoAnimation();
    void updateRemainTime();
};
