// Requests to the game server. There is none yet: nothing is sent, and what a server would time runs without it.
#pragma once
#include "canvas/json.h"
#include "engine/singleton.h"

class vqNetworkListener {
public:
    virtual void connectResult(int sequence, bool ok, const std::string& response, const std::string& tag,
                               const canvas::Json& result) = 0;

protected:
    ~vqNetworkListener() = default;
};

class vqNetwork : public vqSingleton<vqNetwork> {
public:
    // The number of the request, or -1 when it isn't sent.
    int connect(int protocol, const canvas::Json& parameters, int serverKind = 1, vqNetworkListener* listener = nullptr,
                bool showLoading = false);
    void update(float dt);

    std::function<void(int protocol, const canvas::Json& parameters)> onRequest; // for tests
};
