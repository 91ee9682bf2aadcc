// Enumerations and the tables that belong to them. Who adds a name and forgets its row, or puts it in the wrong place,
// is told by the compiler:
//     static_assert(canvas::rowsInPlace(looks, &Look::goal) == canvas::namesOf<Goal>());
#pragma once
#include <functional>
#include <string_view>

namespace canvas {
template<auto value> constexpr bool hasName() { // where there is none, the compiler writes "= (Goal)10"
    return std::string_view(__PRETTY_FUNCTION__).find("= (") == std::string_view::npos;
}

template<class Enumeration, int from = 0> constexpr int namesOf() { // how many, counted from 0 without a gap
    if constexpr (hasName<Enumeration(from)>())
        return namesOf<Enumeration, from + 1>();
    else
        return from;
}

constexpr int rowsInPlace(const auto& rows, auto name) { // the next one is wrong, or missing
    int place = 0;
    for (const auto& row : rows) {
        if (int(std::invoke(name, row)) != place)
            break;
        ++place;
    }
    return place;
}
}
