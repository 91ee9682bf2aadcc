// What a rank is called, and which rewards it earns. The server goes by the same bands.
#pragma once
#include "prelude.h"

namespace challenge {
constexpr int listedRanks = 100; // that the season's list asks for
constexpr int titledRanks = 30;  // with a title and a badge
constexpr int crownedRanks = 3;
constexpr std::string_view currentSeason = "-1"; // the running one; between two, the one just closed

constexpr std::array<const char*, 7> bands{"1", "2", "3", "4-100", "101-500", "50%", "enter"};
size_t bandOf(int rank, int players);

std::string rankText(int rank, int players); // its number, or far down its half of the field
std::string crownOf(int rank);               // the picture of one of the first three
}
