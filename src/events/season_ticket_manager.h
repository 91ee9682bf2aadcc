#pragma once
#include "canvas/json.h"
#include "engine/singleton.h"

class vqSeasonTicketManager : public vqSingleton<vqSeasonTicketManager> { // a server sells tickets: there are none yet
public:
    void init() {}
    void initList(const canvas::Json& tickets) { m_list = tickets; }
    void update(float) {}
    bool isExistSeasonTicket() const { return false; }
    bool isExistCollectAll() const { return false; }

private:
    canvas::Json m_list; // as the server sent it
};
