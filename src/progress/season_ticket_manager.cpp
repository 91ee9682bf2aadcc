#include "progress/season_ticket_manager.h"
#include "engine/settings.h"
#include "engine/string_helper.h"
#include "net/network.h"
#include "progress/time_actions.h"

namespace {
constexpr int withoutBenefits[] = {903, 904}; // rows of the shop

template<class Value>
const vqSeasonTicket* find(const std::vector<vqSeasonTicket>& tickets, Value value,
                           Value (vqSeasonTicket::*of)() const) {
    const auto found = std::ranges::find(tickets, value, of);
    return found == tickets.end() ? nullptr : &*found;
}
}

void vqSeasonTicket::init(const canvas::Json& json) {
    static int64_t lastId = 0;
    m_uniqueId = ++lastId;
    m_tableIndex = vqStringHelper::parseLongLong(json["table_index"].text());
    m_shopIndex = int(json["shop_index"].number());
    m_remainTime = json["remain_time"].real();
}

bool vqSeasonTicket::bringsBenefits(int shopIndex) { return std::ranges::count(withoutBenefits, shopIndex) == 0; }

void vqSeasonTicketManager::initList(const canvas::Json& list) {
    m_tickets.clear();
    for (const canvas::Json& ticket : list.items())
        m_tickets.emplace_back().init(ticket);
}

void vqSeasonTicketManager::update(float dt) {
    bool oneRanOut = false;
    for (vqSeasonTicket& ticket : m_tickets) {
        ticket.update(dt);
        oneRanOut |= ticket.getRemainTime() <= 0;
    }
    m_patience = std::max(m_patience - dt, 0.f);
    if (oneRanOut && m_patience == 0 && !vqNetwork::the().isWaitingFor(net::Request::ServerCheck))
        serverCheckBuff();
}

const vqSeasonTicket* vqSeasonTicketManager::getObject(int64_t uniqueId) const {
    return find(m_tickets, uniqueId, &vqSeasonTicket::getUniqueId);
}

const vqSeasonTicket* vqSeasonTicketManager::getExistSeasonTicket(int shopIndex) const {
    return find(m_tickets, shopIndex, &vqSeasonTicket::getShopIndex);
}

bool vqSeasonTicketManager::isExistAdFree() const {
    return std::ranges::any_of(m_tickets, vqSeasonTicket::bringsBenefits, &vqSeasonTicket::getShopIndex);
}

void vqSeasonTicketManager::serverCheckBuff() {
    if (IS_SINGLE_MODE)
        return;
    m_patience = secondsForAnAnswer;
    vqNetwork::the().connect(net::Request::ServerCheck, net::action("check_season_ticket"));
}
