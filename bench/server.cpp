// What the game's own server costs: its start and end, and requests there and back for a player with 100 cleared
// stages.
#include "app/running_game.h"
#include "canvas/pilot.h"
#include "devtools/server_player.h"
#include "gamedata/assets.h"
#include "net/login_manager.h"
#include "net/own_server.h"
#include "net/requests.h"
#include <chrono>
#include <filesystem>

using canvas::Json;
using net::Request;

namespace {
// Wall time on a clock that never jumps back, so the time spent waiting for a reply counts too.
double msFor(const canvas::Task& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Sending and waiting belong together: the time taken around this call is only a whole trip
// because it waits for the replies, for at most 10'000.
void ask(Request request, const Json& parameters) {
    vqNetwork::the().connect(request, parameters);
    canvas::awaitReplies(10'000);
}

void measure(const char* what, Request request, const Json& parameters) {
    std::vector<double> times;
    for (int i = 0; i < 1500; ++i) // more than are kept
        times.push_back(msFor([&] { ask(request, parameters); }));
    // The ranks below need sorted times: with 1500 of them the median is index 750, and index 1485
    // leaves 14 slower ones above it.
    std::ranges::sort(times);
    std::printf("%-28s %6.2f ms in the median, %6.2f ms at 99 in 100\n", what, times[times.size() / 2],
                times[times.size() * 99 / 100]);
}

// With a count of 100 this clears 1001 to 1100, each naming its follower, so the last one names
// 1101.
void clearStages(int count) {
    for (int stage = 1001; stage < 1001 + count; ++stage)
        ask(Request::StageLog, net::action("clear_stage")
                                   .set("stage_index", stage)
                                   .set("next_stage_index", stage + 1)
                                   .set("star", 1)
                                   .set("add_heart", false)
                                   .set("bonus", Json::array())
                                   .set("reward", Json::array()));
}
}

int main(int argc, char** argv) {
    canvas::Options options = canvas::Pilot::headless({1280, 720});
    options.package = std::filesystem::absolute(argc > 1 ? argv[1] : "build/release/pack");
    auto pilot = std::make_unique<canvas::Pilot>(nullptr, options);
    auto game = std::make_unique<app::RunningGame>(net::ServerChoice{});
    // Only the time of this first question counts here. Whether the server answers is told by the
    // login below.
    std::printf("%-28s %6.0f ms\n", "until the server is ready", msFor([] { net::isServerThere(); }));
    if (!devtools::ServerPlayer().login()) {
        std::fprintf(stderr, "The server doesn't answer. Is lumo-server built?\n");
        return 1;
    }
    // Must come before the measurements, which are meant for a player with this much progress.
    clearStages(100);
    vqGameResourceData coin;
    coin.setValue(vqGameResourceData::Coin, 1);
    measure("a check", Request::ServerCheck, net::action("check_hearts"));
    measure("a change, with its id", Request::AssetChange,
            net::action("stage_bonus").set("asset", coin.makeJsonValue()).set("is_use", false));
    measure("the access", Request::Access, vqLoginData{net::GuestLogin, vqEngineRoot::the().getUUID()}.makeJsonValue());
    // The comma ends the pilot before the game. Left to the end of main, the order would be the
    // reverse, and nobody would time it.
    std::printf("%-28s %6.0f ms\n", "the end", msFor([&] { pilot.reset(), game.reset(); }));
}
