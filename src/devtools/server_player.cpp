/*
 * Turns network answers, which arrive through a callback, into plain return values. ask sends a
 * request with this object as the listener, waits, and returns what connectResult left in m_ok.
 * Longer tasks chain their steps with &&, so a failed step ends them.
 */
#include "devtools/server_player.h"
#include "engine/engine_root.h"
#include "net/hosts.h"
#include "net/login_manager.h"
#include "net/own_server.h"
#include "progress/game_progress.h"
#include "progress/save.h"

using canvas::Json;
using net::Request;

namespace devtools {
bool ServerPlayer::ask(Request request, const Json& parameters, net::ServerKind server) {
    constexpr int patienceMs = 10'000;
    // Cleared before sending, so that a request without an answer counts as failed and does not
    // inherit an earlier success.
    m_ok = false;
    vqNetwork::the().connect(request, parameters, server, this);
    canvas::awaitReplies(patienceMs);
    return m_ok;
}

bool ServerPlayer::login() {
    if (!net::isServerThere())
        return false;
    initAppDefaultConfiguration();
    const vqLoginData guest{net::GuestLogin, vqEngineRoot::the().getUUID()};
    return ask(Request::Login, Json::object(), net::ServerKind::Login) && ask(Request::Access, guest.makeJsonValue());
}

bool ServerPlayer::setAsset(int slot, int64_t amount) {
    const int64_t owned = player().asset.getValue(slot);
    vqGameResourceData difference;
    // The server is told a difference and a direction, not the new amount: going from 100 to 30
    // sends 70 with is_use true, from 30 to 100 sends 70 with false. A negative amount counts as
    // 0.
    difference.setValue(slot, std::abs(std::max<int64_t>(amount, 0) - owned));
    return ask(Request::AssetChange,
               net::action("by_hand").set("asset", difference.makeJsonValue()).set("is_use", amount < owned));
}

bool ServerPlayer::setStage(int stage) { // as the clear of no stage, which leads there
    const Json clear = net::action("clear_stage")
                           .set("stage_index", -1)
                           .set("next_stage_index", stage)
                           .set("add_heart", false)
                           .set("bonus", Json::array())
                           .set("reward", Json::array());
    // A good answer is not enough: the player is fetched anew and his stage compared.
    return ask(Request::StageLog, clear) && login() && player().currentStage == stage;
}
}
