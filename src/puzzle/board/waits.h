// Where a rule waits for a picture, it waits for a time that stands here.
#pragma once
#include "puzzle/board/spot.h"

namespace puzzle {
inline constexpr Time breakTime = seconds(0.48);
inline constexpr Time slideTime = seconds(0.2); // of blocks that gather in a new special
inline constexpr Time swapTime = seconds(0.22);
inline constexpr Time wobbleTime = seconds(0.6);
inline constexpr Time perCell = seconds(0.084);  // a blast's way from cell to cell
inline constexpr Time flightTime = seconds(1.0); // of a character between board and side panel

// States of skeletons that rules wait for: whoever builds the pictures compares their lengths with these rows.
struct Wait {
    const char* skeleton;
    const char* state;
    double seconds, speed;

    constexpr Time time() const { return Time(seconds / speed * 3000 + 0.5); }
};
inline constexpr Wait specialReady[] = {
    {"spine_block/P_Rocket", "Rocket_Ready", 0.5, 1.6},
    {"spine_block/P_Rocket_Plus", "Rocket_Plus_Ready", 0.5, 1.6},
    {"spine_block/P_Popcorn", "Pop_Ready", 0.5, 1.6},
    {"spine_fx/ST_Idle", "ST_Ready", 0.5, 1.6},
};
inline constexpr Wait ballsReady = {"spine_fx/MBall_Idle", "MBall_Ready", 1.2, 1.2};
}
