#pragma once
#include "engine/lib.h"

namespace gamedata {
// The place of one of the items, drawn by its weight; -1 when nothing weighs anything.
template<class Items, class Weight> int drawByWeight(const Items& items, Weight weight) {
    int64_t all = 0;
    for (auto& item : items)
        all += weight(item);
    if (all <= 0)
        return -1;
    int64_t drawn = vqLib::nextRandom(0, int(std::min<int64_t>(all, INT32_MAX) - 1));
    int place = 0;
    for (auto& item : items) {
        if ((drawn -= weight(item)) < 0)
            return place;
        ++place;
    }
    return -1;
}
}
