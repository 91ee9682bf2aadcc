// The guest of this device, as its server keeps him: for the words that print or change the progress. Needs a Pilot.
#pragma once
#include "net/network.h"

namespace devtools {
class ServerPlayer : public vqNetworkListener {
public:
    // Each waits for the server, and answers whether it went well; player() is then as the server has him.
    bool login();
    bool setAsset(int slot, int64_t amount);
    bool setStage(int stage);

private:
    bool ask(net::Request, const canvas::Json& parameters, net::ServerKind = net::ServerKind::Game);
    void connectResult(int, bool ok, const std::string&, const std::string&, const canvas::Json&) override {
        m_ok = ok;
    }
    bool m_ok = false;
};
}
