#pragma once

namespace puzzle {
// What a clear changes for the player. It is saved at once, before anything is shown.
void giveRewards(bool isHeartSpent);
}
