// Passes that spare the player videos and let him collect all at once, for some days. The server keeps them; without
// one there are none. Their time runs only in the town.
#pragma once
#include "canvas/json.h"
#include "engine/singleton.h"

class vqSeasonTicket {
public:
    void init(const canvas::Json&);
    void update(float dt) { m_remainTime -= dt; }
    int64_t getUniqueId() const { return m_uniqueId; } // another one with each list
    int getShopIndex() const { return m_shopIndex; }
    int64_t tableIndex() const { return m_tableIndex; }
    float getRemainTime() const { return float(m_remainTime); } // in seconds
    static bool bringsBenefits(int shopIndex);

private:
    int64_t m_uniqueId = -1, m_tableIndex = -1;
    int m_shopIndex = -1;
    double m_remainTime = 0; // from a float of thirty days, a step would take nothing
};

class vqSeasonTicketManager : public vqSingleton<vqSeasonTicketManager> {
public:
    void init() { serverCheckBuff(); }
    void initList(const canvas::Json& list);
    void update(float dt); // a ticket that has run out stays until the server's next list

    const std::vector<vqSeasonTicket>& getSeasonTicketList() const { return m_tickets; }
    const vqSeasonTicket* getObject(int64_t uniqueId) const;
    const vqSeasonTicket* getExistSeasonTicket(int shopIndex) const; // the first of them, or null
    bool isExistSeasonTicket(int shopIndex) const { return getExistSeasonTicket(shopIndex); }
    bool isExistSeasonTicket() const { return !m_tickets.empty(); }
    bool isExistAdFree() const;
    bool isExistCollectAll() const { return isExistAdFree(); }

private:
    void serverCheckBuff();
    std::vector<vqSeasonTicket> m_tickets;
    float m_patience = 0; // seconds until the server may be asked again
};
