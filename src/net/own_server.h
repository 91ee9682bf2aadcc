// The server that a game without another one starts for itself: the program lumo-server, with its books in the game's
// folder. It ends with the game, also with one that is killed.
#pragma once
#include "engine/singleton.h"

namespace net {
class OwnServer : public vqSingleton<OwnServer> {
public:
    OwnServer();
    ~OwnServer();

    // Once it listens, the setting "game_server" is its address. One that can't start ends the game. Under a Pilot
    // this waits, so that runs repeat.
    bool isReady();
    int process() const { return m_process; }
    // The newest books were damaged, and their copy from the last start has taken their place. Said once.
    bool tellsOfOlderBooks() { return std::exchange(m_hasOlderBooks, false); }

private:
    void start();
    void readGreeting(int mostMs);
    void fail();

    enum { Starting, Ready, Failed } m_state = Starting;
    int m_process = 0;
    int m_line = -1; // its input and its output: it ends when this is closed
    std::string m_greeting;
    bool m_hasOlderBooks = false;
};

bool isServerThere(); // false while our own is starting, and when it failed
}
