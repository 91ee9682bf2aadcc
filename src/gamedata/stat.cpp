#include "gamedata/stat.h"
#include "engine/string_helper.h"
#include "gamedata/string_table.h"

void vqGameDataStat::init(int count) {
    m_count = std::clamp(count, 0, most);
    m_masked.fill(mask);
}

vqGameDataStat& vqGameDataStat::operator*=(int factor) {
    for (int slot = 0; slot < m_count; ++slot)
        setValue(slot, int(uint32_t(getValue(slot)) * uint32_t(factor)));
    return *this;
}

vqGameDataStat& vqGameDataStat::operator*=(float factor) {
    constexpr float most = 2147483520; // the largest int that a float holds
    for (int slot = 0; slot < m_count; ++slot)
        setValue(slot, int(std::clamp(getValue(slot) * factor, -most, most)));
    return *this;
}

bool vqGameDataStat::isZero() const {
    for (int slot = 0; slot < m_count; ++slot)
        if (getValue(slot))
            return false;
    return true;
}

std::string getStatTitle(int slot) { return textOf("stat_title_" + std::to_string(slot)); }

int getStatByStatId(std::string_view id) { return vqStringHelper::parseInt(id); }
