// Timed advantages of the account. The server keeps them; without one there are none.
#pragma once
#include "canvas/json.h"
#include "engine/singleton.h"

// For the others see getBuffTypeByString().
enum { BUFF_HEART_NO_SPEND = 0, BUFF_STAGE_FAIL_COIN = 100, BUFF_HEART_NO_SPEND_EVENT = 104 };

class vqBuff {
public:
    void init(const canvas::Json&);
    void update(float dt) { m_remainTime -= dt; }
    int getBuffType() const { return m_type; }
    float getRemainTime() const { return m_remainTime; } // in seconds
    int64_t tableIndex() const { return m_tableIndex; }

private:
    int m_type = -1;
    int64_t m_tableIndex = -1;
    float m_remainTime = 0;
};

class vqBuffManager : public vqSingleton<vqBuffManager> {
public:
    void init() { serverCheckBuff(); }
    void initList(const canvas::Json& list);
    void update(float dt);
    bool isExistBuff(int type) const { return getExistBuff(type); }
    const vqBuff* getExistBuff(int type) const; // the first of that type, or null
    const vqBuff* endlessHearts() const;        // while there is one, stages cost no heart

private:
    void serverCheckBuff();
    std::vector<vqBuff> m_buffs;
    float m_patience = 0; // seconds that the last check may still take
};
