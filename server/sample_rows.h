#pragma once
#include "server/rankings.h"

namespace server::samples {
bool areWanted();                           // the setting "sample_rankings"
std::vector<Standing> ofSeason(int season); // always the same, in the order in which they play
int countAfter(double partOfSeason);        // so many of them have played by then

struct Face {
    std::string name;
    int portrait = 0;
};
Face faceOf(std::string_view userId);
}
