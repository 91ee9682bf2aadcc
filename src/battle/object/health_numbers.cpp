#include "battle/object/health_numbers.h"
#include "battle/object/object_hp_info.h"

using canvas::Rect;

namespace battle {

void HealthNumbers::add(vqDefaultObject& unit) {
    auto* info = static_cast<vqObjectHpInfo*>(unit.getGameComponent(vqObjectHpInfo::name));
    if (info && unit.hasDied())
        info->liftNumbers({});
    else if (info)
        m_waiting.push_back({info, info->usualRoom()});
}

void HealthNumbers::spread() {
    constexpr int rows = 3;
    std::ranges::sort(m_waiting, {}, [](const One& one) { return std::pair(one.room.x, one.room.y); });
    for (auto [info, room] : m_waiting) {
        std::erase_if(m_taken, [left = room.x](const Rect& passed) { return passed.x + passed.w <= left; });
        int row = 0;
        for (; row < rows && !isFree(room); ++row)
            room.y += room.h;
        info->liftNumbers(row < rows ? std::optional(float(row) * room.h) : std::nullopt);
        if (row < rows)
            m_taken.push_back(room);
    }
    m_waiting.clear();
    m_taken.clear();
}

bool HealthNumbers::isFree(const Rect& room) const { // all that is taken reaches its left edge
    return std::ranges::none_of(m_taken, [&](const Rect& other) { return std::abs(other.y - room.y) < room.h - 1; });
}
}
