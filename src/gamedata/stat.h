// What an employee or a unit of the battle is able to do, in up to 15 whole numbers.
#pragma once
#include "prelude.h"

class vqGameDataStat {
public:
    static constexpr int most = 15;
    enum Slot {
        Attack = 6,
        Politics,
        StartHealth,
        InstallHp,
        WorkHp,
        RecoveryHp,
        HomeRecoveryHp,
        MoveSpeed,
        AttackSpeed
    };

    explicit vqGameDataStat(int count = 0) { init(count); }
    void init(int count); // all 0
    int getValue(int slot) const { return valid(slot) ? int(m_masked[slot] ^ mask) : 0; }
    void setValue(int slot, int value) {
        if (valid(slot))
            m_masked[slot] = uint32_t(value) ^ mask;
    }
    void addValue(int slot, int value) { setValue(slot, int(uint32_t(getValue(slot)) + uint32_t(value))); }

    // The count is always that of the left side.
    vqGameDataStat& operator=(const vqGameDataStat& o) {
        return each(o, [](uint32_t, uint32_t b) { return b; });
    }
    vqGameDataStat& operator+=(const vqGameDataStat& o) { return each(o, std::plus<uint32_t>()); }
    vqGameDataStat& operator-=(const vqGameDataStat& o) { return each(o, std::minus<uint32_t>()); }
    vqGameDataStat& operator*=(const vqGameDataStat& o) { return each(o, std::multiplies<uint32_t>()); }
    vqGameDataStat& operator*=(int factor);
    vqGameDataStat& operator*=(float factor); // fractions are cut off
    template<class T> friend vqGameDataStat operator+(vqGameDataStat a, const T& b) { return a += b, a; }
    template<class T> friend vqGameDataStat operator-(vqGameDataStat a, const T& b) { return a -= b, a; }
    template<class T> friend vqGameDataStat operator*(vqGameDataStat a, const T& b) { return a *= b, a; }
    vqGameDataStat(const vqGameDataStat&) = default;
    bool isZero() const; // spare

private:
    static constexpr uint32_t mask = 0x6a5c39e1; // plain values can't be found by searching the memory
    bool valid(int slot) const { return slot >= 0 && slot < m_count; }
    template<class Do> vqGameDataStat& each(const vqGameDataStat& o, Do with) {
        for (int slot = 0; slot < m_count; ++slot) // sums wrap
            setValue(slot, int(with(uint32_t(getValue(slot)), uint32_t(o.getValue(slot)))));
        return *this;
    }

    int m_count = 0;
    std::array<uint32_t, most> m_masked;
};

std::string getStatTitle(int slot);
int getStatByStatId(std::string_view id);
