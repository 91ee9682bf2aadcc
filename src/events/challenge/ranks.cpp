#include "events/challenge/ranks.h"

namespace challenge {
namespace {
constexpr int numberedRanks = 500;

bool isInUpperHalf(int rank, int players) { // of those without a number
    return players == 0 || int64_t(rank - numberedRanks) * 100 / players <= 50;
}
}

size_t bandOf(int rank, int players) {
    constexpr int lowestRanks[] = {1, 2, 3, listedRanks, numberedRanks};
    const size_t band = size_t(std::ranges::lower_bound(lowestRanks, rank) - lowestRanks);
    return rank <= numberedRanks || isInUpperHalf(rank, players) ? band : band + 1;
}

std::string rankText(int rank, int players) {
    if (rank <= numberedRanks)
        return std::to_string(rank);
    return isInUpperHalf(rank, players) ? "50%" : "100%";
}

std::string crownOf(int rank) { return "ui/img_king_score0" + std::to_string(rank) + ".png"; }
}
