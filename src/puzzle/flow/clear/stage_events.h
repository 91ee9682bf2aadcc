// Game events that a cleared stage opens or brings forward.
#pragma once
#include "canvas/node.h"

namespace puzzle {
void checkAndActivateEvent(int level); // the one that starts at this stage order, if there is one
// One step for the first lucky-eye event; what it earns is shown over `on`. `then` follows in every case, once.
void checkAndSendEventData(canvas::Node& on, canvas::Task then);
}
