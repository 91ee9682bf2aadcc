// Where somebody in the town looks: left or right, and to the front or the back, as bits.
#pragma once
#include "prelude.h"

enum SeeDirection {
    CINEMA_SEE_DIR_LEFT = 1,
    CINEMA_SEE_DIR_RIGHT = 2,
    CINEMA_SEE_DIR_FRONT = 4,
    CINEMA_SEE_DIR_BACK = 8
};

namespace town {
constexpr int frontLeft = CINEMA_SEE_DIR_FRONT | CINEMA_SEE_DIR_LEFT;
constexpr int frontRight = CINEMA_SEE_DIR_FRONT | CINEMA_SEE_DIR_RIGHT;
constexpr int backLeft = CINEMA_SEE_DIR_BACK | CINEMA_SEE_DIR_LEFT;

struct See {
    int from = 0, to = 0;
};
// "lf" or "lf,rb": words of the letters l, r, f and b. One word stands for both; more than two for nothing.
See parseSee(std::string_view text);
}
