#include "net/server_choice.h"
#include "engine/settings.h"
#include "net/network.h"
#include "net/own_server.h"

namespace net {
std::unique_ptr<OwnServer> useServer(const ServerChoice& choice) {
    if (choice.developer)
        engine::settings::set("developer", "1");
    IS_SINGLE_MODE = choice.offline || (IS_SINGLE_MODE && choice.address.empty());
    if (IS_SINGLE_MODE)
        return nullptr;
    vqNetwork::the().answersAfter = choice.answersAfter;
    if (!choice.address.empty())
        engine::settings::set("game_server", choice.address);
    return engine::settings::text("game_server").empty() ? std::make_unique<OwnServer>() : nullptr;
}
}
