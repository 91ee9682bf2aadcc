/*
 * Reads words such as "lf,rb" into SeeDirection bits: a letter's place in "lrfb" is its bit, so
 * "lf" gives 1 + 4 = 5, and unknown letters add nothing.
 */
#include "town/units/direction.h"
#include "engine/lib.h"

namespace town {
namespace {
int directionOf(std::string_view word) {
    constexpr std::string_view letters = "lrfb"; // in the order of their bits
    int bits = 0;
    for (const char letter : word)
        if (const size_t bit = letters.find(letter); bit != letters.npos)
            bits |= 1 << bit;
    return bits;
}
}

See parseSee(std::string_view text) {
    const std::vector<std::string> words = vqLib::Tokenize(text, ",");
    if (words.empty() || words.size() > 2)
        return {};
    return {directionOf(words.front()), directionOf(words.back())};
}
}
