#pragma once
#include "engine/singleton.h"

class vqSeasonTicketManager : public vqSingleton<vqSeasonTicketManager> { // a server sells tickets: there are none yet
public:
    void init() {}
    void update(float) {}
    bool isExistCollectAll() const { return false; }
};
