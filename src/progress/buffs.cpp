/*
 * Holds a local copy of the server's buffs and counts their time down. A buff that runs out isn't
 * removed: update() asks the server to check, and the old entry stays until initList() replaces
 * the list.
 */
#include "progress/buffs.h"
#include "engine/settings.h"
#include "engine/string_helper.h"
#include "gamedata/rewards.h"
#include "net/network.h"
#include "progress/time_actions.h"

void vqBuff::init(const canvas::Json& json) {
    m_tableIndex = vqStringHelper::parseLongLong(json["table_index"].text());
    m_remainTime = json["remain_time"].real();
    auto reward = vqGameDataRewardManager::the().getCommonGameDataByIndex(int(json["reward_index"].number()));
    // An unknown reward row gives -1, which no BuffType uses.
    m_type = reward ? reward->buffType : -1;
}

void vqBuffManager::initList(const canvas::Json& list) {
    // A new list ends the wait, so the next expiry can ask again at once.
    m_patience = 0;
    m_buffs.clear();
    for (auto& item : list.items())
        m_buffs.emplace_back().init(item);
}

void vqBuffManager::update(float dt) {
    for (auto& buff : m_buffs)
        buff.update(dt);
    bool over = std::any_of(m_buffs.begin(), m_buffs.end(), [](auto& buff) { return buff.getRemainTime() <= 0; });
    // Clamped to exactly 0, which makes the comparison below reliable. While it is above 0, an
    // expired buff doesn't trigger another request every frame.
    m_patience = std::max(m_patience - dt, 0.f);
    if (over && m_patience == 0)
        serverCheckBuff();
}

// The pointer leads into the list, so don't keep it beyond the next initList().
const vqBuff* vqBuffManager::getExistBuff(int type) const {
    auto found = std::find_if(m_buffs.begin(), m_buffs.end(), [=](auto& buff) { return buff.getBuffType() == type; });
    return found == m_buffs.end() ? nullptr : &*found;
}

bool vqBuffManager::isExistBuffList(std::span<const int> types) const {
    return std::ranges::any_of(m_buffs, [=](auto& buff) { return isMatchBuffIndex(buff.getBuffType(), types); });
}

const vqBuff* vqBuffManager::endlessHearts() const {
    const vqBuff *event = getExistBuff(BUFF_HEART_NO_SPEND_EVENT), *own = getExistBuff(BUFF_HEART_NO_SPEND);
    // The event buff wins only if it lasts strictly longer or stands alone: 50 seconds against 30
    // picks the event, equal times pick the own one. With neither, the result is null.
    return !own || (event && event->getRemainTime() > own->getRemainTime()) ? event : own;
}

void vqBuffManager::serverCheckBuff() {
    if (IS_SINGLE_MODE)
        return;
    m_patience = secondsForAnAnswer;
    vqNetwork::the().connect(net::Request::ServerCheck, net::action("check_buff"));
}
