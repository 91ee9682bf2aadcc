// The device as the tests see it from outside, so that one test runs against both back ends: desktop_test.cpp fills
// this for the desktop, java/app.cpp inside a JVM. Both answer as the settings `ads`, `sign_in` and `account` say.
#pragma once
#include "canvas/pilot.h"

namespace outside {
using Calls = std::vector<std::string>;
Calls takeCalls();           // what it was asked since the last time: "gcReportScore(7, board)"
void settle(canvas::Pilot&); // until the game has heard every answer that is on its way
void leaveCommunity(canvas::Pilot&);
void signOut(canvas::Pilot&); // on the game service's own screen
}
