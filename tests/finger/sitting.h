// One start of the game under the random finger, and all that is checked meanwhile.
#pragma once
#include "canvas/geometry.h"
#include "gamedata/assets.h"
#include "support/failing_server.h"

namespace finger {

struct Plan {
    std::string data; // the game's folder
    uint64_t seed = 1;
    int actions = 1000;
    canvas::Vec2 window{1280, 720};
    float answersAfter = 0; // seconds
    FailingServer::Mood server = FailingServer::Fine;
    bool isOffline = false, isBattle = false, tellsAll = false;
};

// What one start leaves to the next. Plain numbers: each is a process of its own, and this is the memory they share.
struct Tally {
    int starts = 0, actions = 0, waysToTown = 0, comparisons = 0, serverFailures = 0;
    int64_t clockMs = 0;
    struct Belongings {
        int64_t user = -1; // -1: they are not known
        int stage = 0;
        vqGameResourceData assets;
    } atTheEnd;
};

bool playSitting(const Plan&, Tally&); // false: it has printed what went wrong
}
