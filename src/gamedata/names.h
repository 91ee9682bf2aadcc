// Words of the sheets that stand for numbers: by their place in a list of names.
#pragma once
#include "gamedata/sheet.h"

namespace gamedata {
using Names = std::span<const std::string_view>;

inline int placeOf(std::string_view name, Names names) { // -1: it is none of them
    const auto found = std::ranges::find(names, name);
    return found == names.end() ? -1 : int(found - names.begin());
}

inline int bitOf(std::string_view name, Names names) { // 1, 2, 4 and so on; 0: it is none of them
    const int place = placeOf(name, names);
    return place < 0 ? 0 : 1 << place;
}

inline int bitsOf(std::string_view list, Names names) { // of all in a cell
    int bits = 0;
    for (const std::string& name : valueOf<std::vector<std::string>>(list))
        bits |= bitOf(name, names);
    return bits;
}
}
