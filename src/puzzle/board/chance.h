// The board's own dice: the same seed and the same moves give the same game.
#pragma once
#include <cstdint>

namespace puzzle {
class Chance {
public:
    explicit Chance(uint64_t seed = 0)
        : m_state(seed) {}

    int between(int least, int most) { // both ends may come
        return least + int(uint64_t(next()) * uint64_t(most - least + 1) >> 32);
    }

private:
    uint32_t next() {
        uint64_t z = (m_state += 0x9e3779b97f4a7c15);
        z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
        z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
        return uint32_t(z >> 32);
    }
    uint64_t m_state;
};
}
