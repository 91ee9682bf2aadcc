#include "net/network.h"
#include "progress/time_actions.h"

int vqNetwork::connect(int protocol, const canvas::Json& parameters, int, vqNetworkListener*, bool) {
    if (onRequest)
        onRequest(protocol, parameters);
    return -1;
}

void vqNetwork::update(float dt) { vqTimeActionManager::the().update(dt); }
