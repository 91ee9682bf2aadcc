#pragma once
#include "events/timed/window_game_event_common.h"

// An event that pays boxes for wins: a gauge, a box for each step, and the way into the next stage.
class vqWindowGameEvent_1 : public vqWindowGameEventCommon {
public:
    static vqWindowGameEvent_1* make(canvas::Node* parent, int z, int event);
    void initEvent(int event) override;
    void clickStartButton() override;
    void clickEventButton(int) override {}

    int getSelectedRewardIndex(canvas::Vec2 world) const; // the box there; -1: none
    void selectRewardForExplain(int box);                 // opens its bubble, or closes it again
    void showRewardExplain(int box);                      // -1: none

private:
    void initEventUi();
    void addBox(int step, int condition, bool isTaken);
    void addGauge();
    void touchEnded(canvas::Vec2 world);

    std::vector<canvas::Weak<canvas::Node>> m_boxes;
    int m_pressed = -1, m_explained = -1;
};
