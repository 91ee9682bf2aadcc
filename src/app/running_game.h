#pragma once
#include "engine/engine_root.h"
#include "framework/game.h"
#include "net/server_choice.h"
#include "platform/back_end.h"

namespace app {

// All that stands behind the scenes, from the first one until the last one is gone.
class RunningGame {
public:
    explicit RunningGame(const net::ServerChoice& = {.offline = true});
    ~RunningGame();
    static canvas::Ptr<canvas::Scene> firstScene();

private:
    std::unique_ptr<engine::Device> m_device = platform::makeDevice();
    vqEngineRoot m_root;
    vqGame m_game;
    std::unique_ptr<net::OwnServer> m_server;
};
}
