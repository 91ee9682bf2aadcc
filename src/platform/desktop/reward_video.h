#pragma once
#include "platform/desktop/overlay.h"

namespace canvas {
class Text;
}

namespace platform {

class Desk;

// Five seconds of our own little advertisement, with a countdown. The game's music waits meanwhile.
class RewardVideo : public Overlay {
public:
    bool init(Desk&, canvas::Task completed, canvas::Task closed);
    void update(float dt) override;

private:
    void addControls(canvas::Node& screen);
    void backKey() override; // asks first, while the reward is at stake
    void hold(bool on);
    void end();
    void stopTune();

    Desk* m_desk = nullptr;
    canvas::Task m_completed, m_closed;
    canvas::Node* m_film = nullptr;
    canvas::Text* m_countdown = nullptr;
    canvas::Node* m_gauge = nullptr;
    int m_steps = 0;
    unsigned m_tune = 0;
};
}
