// One start of the game, played until the player closes it.
#pragma once
#include "canvas/geometry.h"
#include "support/failing_server.h"

namespace whole_run {

struct Plan {
    std::string data; // the game's folder; the diary lies in it
    std::string pictures, saves;
    std::string cutDeed;
    canvas::Vec2 window{1280, 720};
    uint64_t seed = 1;
    int days = 0;           // he comes once or twice a day for so long; 0: he plays on until all is done
    float answersAfter = 0; // seconds
    FailingServer::Mood server = FailingServer::Fine; // from the town on
    bool isOffline = false, endsWithFirstChapter = false;

    std::string diaryFile() const { return data + "/diary.json"; }
};

bool playSitting(const Plan& plan); // false: it has printed what went wrong
}
