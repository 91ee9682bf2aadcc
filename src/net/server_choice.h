#pragma once
#include "prelude.h"

namespace net {
class OwnServer;

struct ServerChoice { // of a run; what it leaves open, the settings "single_mode" and "game_server" decide
    bool offline = false;
    std::string address{};  // of a server that runs already
    bool developer = false; // as with that setting, for the game and a server of its own
    float answersAfter = 0; // seconds by the game's clock, which goes on meanwhile
};

// Once the settings are read. Answers our own server, when the run needs one.
std::unique_ptr<OwnServer> useServer(const ServerChoice&);
}
