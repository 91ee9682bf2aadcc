// Timed advantages of the account. The server keeps them; without one there are none.
#pragma once
#include "canvas/json.h"
#include "engine/singleton.h"

enum BuffType { // the sheet names them in words, see getBuffTypeByString()
    BUFF_HEART_NO_SPEND,
    BUFF_HEART_SPEED_UP,
    BUFF_COIN_REWARD_UP,
    BUFF_ROCKET_ICE_CREAM_ADDITIONAL,
    BUFF_ENERGY_DRINK_POWER_UP,
    BUFF_MARRO_WATCH_POWER_UP,
    BUFF_HAMMER_POWER_UP,
    BUFF_ROCKET_ICE_CREAM_NO_SPEND,
    BUFF_STAGE_FAIL_COIN = 100, // these five are a hot time's
    BUFF_BUY_TURN_SALE,
    BUFF_RANDOM_ROCKET,
    BUFF_MORE_MARRO_WATCH,
    BUFF_HEART_NO_SPEND_EVENT,
    BUFF_FIRST_SKIN = 200, // one for each outfit
};
constexpr int firstSkinBoost = 5000; // reward rows, see vqGame::getSmartboostingBuffID()
constexpr int buffOfSkinBoost(int boost) { return boost - firstSkinBoost + BUFF_FIRST_SKIN; }

class vqBuff {
public:
    void init(const canvas::Json&);
    void update(float dt) { m_remainTime -= dt; }
    int getBuffType() const { return m_type; }
    float getRemainTime() const { return float(m_remainTime); } // in seconds
    int64_t tableIndex() const { return m_tableIndex; }

private:
    int m_type = -1;
    int64_t m_tableIndex = -1;
    double m_remainTime = 0;
};

class vqBuffManager : public vqSingleton<vqBuffManager> {
public:
    void init() { serverCheckBuff(); }
    void initList(const canvas::Json& list);
    void update(float dt);
    bool isExistBuff(int type) const { return getExistBuff(type); }
    bool isExistBuffList(std::span<const int> types) const; // spare; any of them
    static bool isMatchBuffIndex(int type, std::span<const int> types) { return std::ranges::count(types, type) > 0; }
    bool isExistSkinBuff(int) const { return true; } // spare
    const vqBuff* getExistBuff(int type) const;      // the first of that type, or null
    const vqBuff* endlessHearts() const;             // the one that lasts longest; stages cost no heart then

private:
    void serverCheckBuff();
    std::vector<vqBuff> m_buffs;
    float m_patience = 0; // seconds that the last check may still take
};
