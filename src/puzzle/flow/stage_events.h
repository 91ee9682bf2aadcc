#pragma once
#include "canvas/node.h"
#include "net/errand.h"

namespace puzzle {
// The game events that a win opens or brings forward. They hear of it at once: whoever closes the game while the
// firework runs loses nothing by it. What they pay is shown when the stage is over.
class EventReport {
public:
    void send(int level);                                 // the stage's order
    void showReward(canvas::Node& on, canvas::Task then); // `then` follows in every case, once

private:
    net::Errand m_errand;
    bool m_isTaken = false;
    canvas::Task m_next; // waits for the answer
};
}
